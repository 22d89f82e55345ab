import type { LinePath } from '@contract/claim';
import { DocumentLinePathEnum } from '../enums';

export const LINE_PATHS: readonly string[] = Object.values(DocumentLinePathEnum);

export const isLinePath = (name: string): name is LinePath => LINE_PATHS.includes(name);

import type { Screens } from '@/services/navigation';
import { MyDocuments } from './mine/MyDocuments';
import { ClaimList } from './ofType/ClaimList';

export const documentScreens: Screens = { MyDocuments, ClaimList };

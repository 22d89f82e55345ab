/*
 * Spreads the English table first, so a Chinese text replaces its English one.
 */
import { en_US } from '../en_US';
import { own } from './own';

export const zh_CN = { ...en_US, ...own };

/*
 * Lays `own` over the English texts; for a shared key, `own` wins.
 */
import { en_US } from '../en_US';
import { own } from './own';

export const es_ES = { ...en_US, ...own };

import { en_US } from '../en_US';
import { own } from './own';

export const ja_JP = { ...en_US, ...own };

import { notBuilt } from '@/services/notBuilt';

export const linkPrecedingDocument = () => notBuilt('linking a preceding document');
export const linkBookEntry = () => notBuilt('linking a book entry');
export const addFollowingDocument = () => notBuilt('creating a following document');

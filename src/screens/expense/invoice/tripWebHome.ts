import { DefaultBaseUrl } from '@/common/enums';

/** The setting that says where the page of an invoice's rides lives: at the service, whichever web root a company has. */
export const tripWebHome = (): string => DefaultBaseUrl;

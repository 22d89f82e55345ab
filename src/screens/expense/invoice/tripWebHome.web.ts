import { store } from '@/store';

/** In the browser, the demo server plays the service's web home too. */
export const tripWebHome = (): string => store.getState().baseDataReducer.base_url;

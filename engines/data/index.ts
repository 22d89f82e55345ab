import { createDataEngine } from './createDataEngine';

export { createDataEngine };

/** The data engine of the process. */
export const dataEngine = createDataEngine();

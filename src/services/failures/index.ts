export { _HandleError_ } from '../alerts';
export { _NetworkError_, _NetworkErrorWithTitle_ } from './networkError';
export { ensureAccepted, isChangedMeanwhile, refused, ResCode } from './refusal';

export { _HandleError_ } from '../alerts';
export { _NetworkError_, _NetworkErrorWithTitle_ } from './networkError';
export { ensureAccepted, ensureNotBlocked, isChangedMeanwhile, refusal, refused, ResCode } from './refusal';

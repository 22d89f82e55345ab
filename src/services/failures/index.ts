export { _HandleError_ } from '../alerts';
export { ResCode } from '../http/judgeAnswer';
export { _NetworkError_, _NetworkErrorWithTitle_, showFailureOf } from './networkError';
export { ensureNotBlocked, isChangedMeanwhile, isRefusal, mayHaveArrived, refusal } from './refusal';

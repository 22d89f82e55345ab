export { _HandleError_ } from '../alerts';
export { ResCode } from '../http/judgeAnswer';
export { _NetworkError_, _NetworkErrorWithTitle_, messageOf, showFailure, showFailureOf } from './networkError';
export {
  ensureNotBlocked,
  isChangedMeanwhile,
  isSignInExpired,
  isRefusal,
  kindOf,
  mayHaveArrived,
  refusal,
} from './refusal';

export { readFirst } from './readFirst';
export { secondTryQuestion } from './secondTry';
export { send, type Sender, type Sending, type Sent } from './send';
export {
  describeSensitiveWords,
  getApprovalSensitiveResult,
  getFormattedSensitiveWords,
  SensitiveDecision,
  type SensitiveFinding,
} from './sensitiveWords';

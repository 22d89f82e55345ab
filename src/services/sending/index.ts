export { readFirst } from './readFirst';
export { send, type Sender, type Sending, type Sent } from './send';
export {
  describeSensitiveWords,
  getApprovalSensitiveResult,
  getFormattedSensitiveWords,
  SensitiveDecision,
  type SensitiveFinding,
} from './sensitiveWords';

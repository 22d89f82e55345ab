import Clipboard from '@react-native-clipboard/clipboard';
import { showToast, type ToastLength } from './toast';

/** Puts a text on the clipboard, and says so with `remark`. */
export function copyText(text: string, remark: string, length?: ToastLength): void {
  Clipboard.setString(text);
  showToast(remark, length);
}

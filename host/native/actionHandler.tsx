/*
 * Answers the client's calls to its native module with what a browser has: local storage, the demo
 * server, and layers over the page. Calls pass through `noted`, which records them before the
 * method runs. Methods that work out a value reply through `answer`, viewers and the password
 * sheet are layers that receive their own `close`, and a change of language or delegation is left
 * to the session.
 */
import type { HostCallback, ReactActionHandler } from '@contract/host';
import { callDemo } from '../demoServer';
import { PasswordSheet } from '../phone/PasswordSheet';
import { reopen, restart, settings, signOut } from '../phone/session';
import { showNativePicker } from '../pickers/showNativePicker';
import { present } from '../ui/layers';
import { hud } from '../ui/notices';
import { messageOf } from '../ui/useTask';
import { FileViewer } from '../viewers/FileViewer';
import { ImageViewer } from '../viewers/ImageViewer';
import { Alert } from './Alert';
import { evaluateButtonFunction } from './buttonFunction';
import { noted } from './calls';
import { downloadAttachments } from './files';
import { locate } from './location';

/** Each user has defaults of their own. */
const storageKey = (key: string) => `host/${settings.user}/${settings.actingFor}/${key}`;

/** A native module never answers within the call. */
function answer<Value>(callback: HostCallback<Value>, work: () => Value | null): void {
  // Starting from a resolved promise delays `work` as well and turns anything it throws into a
  // failure message for the callback. Both outcomes share one `then`, so a callback that throws on
  // success isn't called a second time with a failure.
  Promise.resolve()
    .then(work)
    .then(
      (value) => callback(null, value),
      (failure) => callback(messageOf(failure)),
    );
}

export const actionHandler = noted<ReactActionHandler>({
  handleHUD: (kind, text, seconds) => hud.show(kind === 'hide' ? undefined : { kind, text }, seconds),
  showNativePicker,

  // A key that was never set answers `(null, null)`, which is not a failure.
  getUserDefault: (key, callback) => answer(callback, () => localStorage.getItem(storageKey(key))),
  // Written before the call returns, so a read that follows finds the new values.
  setUserDefault: (entries) => entries.forEach(({ key, value }) => localStorage.setItem(storageKey(key), value)),
  // No page of this host reads a database; the call is noted like every other.
  updateDatabase: () => {},

  getCurrentLocation: (callback) => answer(callback, () => JSON.stringify(locate())),
  parseButtonFunc: (call, callback) => answer(callback, () => ({ value: evaluateButtonFunction(call) })),

  downloadAttachments: (list) => void downloadAttachments(list),
  pressImageAttachment: (list, pressed, _id, deletable, _flag, field) =>
    present((close) => (
      <ImageViewer list={list} pressed={pressed} field={deletable ? field : undefined} close={close} />
    )),
  pressFileAttachment: (address, name) =>
    present((close) => <FileViewer address={address} name={name} close={close} />),
  // The parts are joined as they are: 12 and `.pdf` give `12.pdf`, so the extension has to bring
  // its own dot.
  pressReportAttachment: (address, headerId, extension) =>
    present((close) => <FileViewer address={address} name={`${headerId}${extension}`} close={close} />),

  forceLogout: signOut,
  passwordExpired: () => present((close) => <PasswordSheet close={close} />),
  changeLanguage: (lang) => restart({ lang }),
  actAsDelegate(clientId) {
    // Asked first, so that a delegation that has run out leaves the user signed in.
    callDemo('POST demo/signIn', { user_name: settings.user, acting_for: clientId }).then(
      () => reopen({ actingFor: String(clientId) }),
      (failure) => Alert.alert(messageOf(failure)),
    );
  },
  exitDelegation: () => reopen({ actingFor: '' }),
});

/*
 * Shows three sections: buttons that ask the host for native dialogs and pickers, images looked up
 * by icon name, and a web view that swaps messages with its page. The buttons ignore whatever
 * their calls return. What the host sends back arrives separately, through two event subscriptions
 * that share one state value, and is printed as JSON below the buttons. The web view section tests
 * script injection before loading, after loading and on demand, and lists what the page posts
 * back.
 */
import { useEffect, useRef, useState } from 'react';
import { Alert, Image, StyleSheet, View } from 'react-native';
import type { NativePickerParams } from '@contract/host';
import { Button, space, Text } from '@/components/UIComponent/foundation';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewHandle } from '@/components/UIComponent/web/webViewTypes';
import { ReactActionHandler, subscribeToHost } from '@/services/host/nativeModules';
import { getIconImageSource } from '@/services/host/pictures';
import { Specimen } from '../Specimen';

/**
 * Returns a handler instead of calling the host, so the table below can be built at import without
 * opening a picker. Entries without parameters, such as Settings, send an empty object.
 */
const pick =
  (key: string, kind: string, params: NativePickerParams = {}) =>
  () =>
    ReactActionHandler.showNativePicker(null, key, kind, params);

const RECEIPT = { attachment_url: 'sample-receipt.png', file_name: 'receipt.png' };

/**
 * Each key is both the button title and its React key, so titles must stay unique. The buttons
 * appear in the order written here.
 */
const CALLS: Record<string, () => void> = {
  Busy: () => ReactActionHandler.handleHUD('loading', 'Saving', 2),
  Success: () => ReactActionHandler.handleHUD('success', 'Saved', 2),
  Alert: () =>
    Alert.alert(
      'Delete this line?',
      'It cannot be brought back.',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Delete', style: 'destructive' },
      ],
      { cancelable: true },
    ),
  Text: pick('deliveries', 'pop_text_input', { title: 'Tracking number', required_flag: 'Y' }),
  Info: pick('pop_info', 'pop_info', { title: 'Budget', info: ['Available\t12,000.00', 'Used\t3,400.00'] }),
  Attachments: pick('attachments', 'attachments', { max_size: 200_000, filetype_whitelist: ['png', 'pdf'] }),
  'Bar codes': pick('finance_delivery_scan', 'scan_bar_code', { batchEnableFlag: 'Y' }),
  Invoice: pick('scan_qr_code', 'import_expense'),
  Capture: pick('image_ocr', 'import_expense'),
  Project: pick('project_id', 'project', { end_user_column_name: 'Project' }),
  Route: pick('route', 'route', { end_user_column_name: 'Route', interaction_mode: 'W' }),
  Settings: pick('setting', 'setting'),
  Company: pick('auth_company', 'auth_company'),
  Voice: pick('voice_assistant', 'voice_assistant'),
  Spending: pick('me_expense', 'me_expense'),
  Wallet: pick('wechat_auth', 'wechat_auth'),
  // The list goes over as a JSON string and the second argument repeats the address of its one
  // entry. Taking both from RECEIPT keeps them in step.
  Picture: () =>
    ReactActionHandler.pressImageAttachment(
      JSON.stringify([RECEIPT]),
      RECEIPT.attachment_url,
      -1,
      1,
      'Y',
      'attachments',
    ),
  File: () => ReactActionHandler.pressFileAttachment('sample-invoice.pdf', 'invoice.pdf', 'Y'),
  Password: () => ReactActionHandler.passwordExpired(),
};

const PICTURES = ['ico_basic', 'ico_travel', 'ico_flight', 'ico_hotel', 'ico_taxi', 'ico_meal', 'ico_others'];

function Calls() {
  // Stays undefined until the first event. JSON.stringify(undefined) gives undefined rather than a
  // string, so the fallback text shows, while a null event would print as null.
  const [event, setEvent] = useState<unknown>();
  // Both subscriptions write to the same state, so the latest event of either kind replaces the
  // one before. React runs whatever the effect returns as its cleanup on unmount.
  useEffect(() => subscribeToHost('ValueChange', setEvent), []);
  useEffect(() => subscribeToHost('NativeNotification', setEvent), []);
  return (
    <View style={styles.wrap}>
      {Object.entries(CALLS).map(([title, call]) => (
        <Button key={title} title={title} onPress={call} />
      ))}
      <Text testID="gallery.answer" style={styles.line}>
        {JSON.stringify(event) ?? 'No answer yet'}
      </Text>
    </View>
  );
}

/**
 * The script reads early while the page is being parsed, so the injection before loading has to
 * define it first; otherwise a ReferenceError would end the script before answer exists. The three
 * routes post "before", "after" and "echo hello".
 */
const ECHO_PAGE = `<!doctype html><p>A page in a web view</p><script>
  ReactNativeWebView.postMessage(early);
  const answer = (text) => ReactNativeWebView.postMessage('echo ' + text);
</script>`;

function Bridge() {
  const view = useRef<WebViewHandle>(null);
  // Appends through the updater form, because several messages can arrive before the next render
  // and a captured array would lose some.
  const [messages, setMessages] = useState<string[]>([]);
  return (
    <View style={styles.web}>
      <WebView
        ref={view}
        source={{ html: ECHO_PAGE }}
        injectedJavaScriptBeforeContentLoaded="window.early = 'before'"
        injectedJavaScript="ReactNativeWebView.postMessage('after')"
        onLoadEnd={() => view.current?.injectJavaScript("answer('hello')")}
        onMessage={({ nativeEvent }) => setMessages((earlier) => [...earlier, nativeEvent.data])}
      />
      <Text>{messages.join(', ')}</Text>
    </View>
  );
}

export default function HostPage() {
  return (
    <>
      <Specimen title="What the host draws, and its last answer">
        <Calls />
      </Specimen>
      <Specimen title="Pictures by name">
        <View style={styles.wrap}>
          {PICTURES.map((name) => (
            <Image key={name} source={getIconImageSource(name)} style={styles.picture} />
          ))}
        </View>
      </Specimen>
      <Specimen title="Web view and its messages">
        <Bridge />
      </Specimen>
    </>
  );
}

/**
 * The full width of line pushes the answer onto a row of its own below the wrapped buttons.
 */
const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm, paddingHorizontal: space.lg },
  line: { width: '100%' },
  picture: { width: 36, height: 36 },
  web: { height: 90, paddingHorizontal: space.lg },
});

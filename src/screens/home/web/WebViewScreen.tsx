/*
 * Shows a page in a WebView and turns what the page posts into navigation. bridgeScript gives the
 * page its script, onMessage brings the answers to `hear`, and readPageMessage decides which of
 * them count. A route goes back at once through handBack as ModifyParams, while a picked address
 * waits in a ref until the user leaves.
 */
import { useIsFocused } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { browsingProps } from '@/components/UIComponent/web/browsing';
import { WebView } from '@/components/UIComponent/web/WebView';
import type { WebViewHandle, WebViewMessageEvent } from '@/components/UIComponent/web/webViewTypes';
import { t } from '@/i18n';
import { useBackKey } from '@/services/host/useBackKey';
import { useBackGuard, useNavigator, type ScreenProps } from '@/services/navigation';
import { addressInitScript, bridgeScript, readPageMessage } from './rnBridge';

/** Shows hosted pages, outside links, generated forms and PDF files. */
export function WebViewScreen({ params: given }: ScreenProps<'WebView'>) {
  // A phone loads no address with blanks around it, though servers name some.
  const source = 'uri' in given.source ? { uri: given.source.uri.trim() } : given.source;
  // The bridge compares senders with params.source, so it must see the same trimmed address that
  // the WebView loads.
  const params = { ...given, source };
  const { title = '', Root, HideGoBack, ModalFlag, application_column_name, columnSource } = params;
  const navigator = useNavigator();
  const focused = useIsFocused();
  const page = useRef<WebViewHandle>(null);
  // Starts as the address handed in and is replaced at each addressChanged message. Being a ref,
  // it changes without a render, and the callbacks read the latest value when they run.
  const addressData = useRef(params.mapData);
  const [canGoBack, setCanGoBack] = useState(false);

  // Tied to focus because a screen can stay mounted while another one lies over it.
  useBackKey(() => page.current?.goBack(), canGoBack && focused);

  function leaveChanged() {
    // RefreshFlag goes along only when no column is being edited and a Root is named.
    if (params.application_column_name === undefined && params.Root)
      navigator.handBack(params.Root, { RefreshFlag: true });
    else navigator.handBack(Root);
  }

  function returnValue(new_value: unknown) {
    const ModifyParams = { source: columnSource, application_column_name, new_value };
    // Without a column name there is nothing to modify, so the value is dropped.
    if (params.application_column_name === undefined) navigator.handBack(Root);
    else navigator.handBack(params.Root, { ModifyFlag: true, ModifyParams });
  }

  // An address that was picked counts, whichever way back is taken.
  useBackGuard(() => returnValue(addressData.current), params.column_type === 'address');

  function hear({ nativeEvent }: WebViewMessageEvent) {
    // A message that is not to be heard gives undefined, which matches no case below.
    const request = readPageMessage(params, nativeEvent);
    switch (request?.kind) {
      case 'route':
        return returnValue(request.value);
      case 'quit':
        return leaveChanged();
      case 'addressReady':
        // The page announces itself after each load, so a reload gets the address picked last and
        // not the one the screen was opened with.
        return page.current?.injectJavaScript(addressInitScript(params, addressData.current));
      case 'addressChanged':
        addressData.current = request.data;
    }
  }

  function header() {
    if (HideGoBack) return {};
    const back = t('button.goback');
    // This button leaves the screen with the picked address, even if the page has a history of its
    // own to step back through.
    if (params.column_type === 'address' && !ModalFlag) {
      return { headerLeft: <HeaderButton title={back} onPress={() => returnValue(addressData.current)} /> };
    }
    if (!canGoBack) return {};
    // With a page to go back to, the way out of the screen must not look like a second way back.
    const close = (
      <HeaderButton title={t('button.close')} icon="ActionClose" testID="GLOBAL_BACK" onPress={navigator.goBack} />
    );
    return {
      headerLeft: ModalFlag ? undefined : close,
      headerRight: <HeaderButton title={back} onPress={() => page.current?.goBack()} />,
    };
  }

  return (
    <ScreenFrame title={title} {...header()}>
      <WebView
        {...browsingProps(setCanGoBack)}
        startInLoadingState
        ref={page}
        source={source}
        incognito={params.incognito !== false}
        allowsLinkPreview
        geolocationEnabled
        injectedJavaScript={bridgeScript(params)}
        onMessage={hear}
      />
    </ScreenFrame>
  );
}

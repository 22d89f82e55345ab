import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { isAbsoluteAddress } from '@/services/addresses';
import { useIsFelt } from '@/services/loading/useIsFelt';
import { surface } from '../foundation';
import { NoDataBackgroundView } from '../kit/NoDataBackgroundView';
import { LoadingRow } from '../Loaded';
import { PageView } from './PageView';
import type { WebViewLoadEvent, WebViewProps } from './webViewTypes';

interface Props extends WebViewProps {
  /** Says so while the first page is loading. */
  tellsOfLoading?: boolean;
}

/** Every page is shown through this, so whoever names an address, only http and https are loaded or posted to. */
export function WebView({ tellsOfLoading, ...props }: Props) {
  const { source } = props;
  const address = 'uri' in source ? source.uri : source.postsTo;
  if (address !== undefined && !isAbsoluteAddress(address)) {
    return <NoDataBackgroundView description={t('Link.refused')} />;
  }
  return tellsOfLoading ? <TellingPage {...props} /> : <PageView {...props} />;
}

function TellingPage({ onLoadEnd, ...props }: WebViewProps) {
  const [loading, setLoading] = useState(true);
  const isLate = useIsFelt(loading);
  function finish(event: WebViewLoadEvent) {
    setLoading(false);
    onLoadEnd?.(event);
  }
  return (
    <View style={styles.page}>
      <PageView {...props} onLoadEnd={finish} />
      {isLate && (
        <View style={styles.loading}>
          <LoadingRow />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  // Over the page, which would jump if it had to make room, and may be half there.
  loading: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none', backgroundColor: surface.card },
});

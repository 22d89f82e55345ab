import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { isAbsoluteAddress } from '@/services/addresses';
import { surface } from '../foundation';
import { NoDataBackgroundView } from '../kit/NoDataBackgroundView';
import { LoadingRow } from '../Loaded';
import { PageView } from './PageView';
import type { WebViewProps } from './webViewTypes';

/** Every page is shown through this, so whoever names an address, only http and https are loaded or posted to. */
export function WebView(props: WebViewProps) {
  const { source } = props;
  const address = 'uri' in source ? source.uri : source.postsTo;
  if (address !== undefined && !isAbsoluteAddress(address)) {
    return <NoDataBackgroundView description={t('Link.refused')} />;
  }
  return <PageView renderLoading={renderLoading} {...props} />;
}

const renderLoading = () => (
  <View style={styles.loading}>
    <LoadingRow />
  </View>
);

const styles = StyleSheet.create({
  // Over the page, which would jump if it had to make room, and may be half there.
  loading: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'none', backgroundColor: surface.card },
});

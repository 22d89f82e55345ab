import { t } from '@/i18n';
import { isAbsoluteAddress } from '@/services/addresses';
import { viewedAddress } from '@/services/host/pdfViewer';
import { NoDataBackgroundView } from '../kit/NoDataBackgroundView';
import { PageView } from './PageView';
import type { WebViewProps } from './webViewTypes';

/** Every page is shown through this, so whoever names an address, only http and https are loaded or posted to. */
export function WebView(props: WebViewProps) {
  const { source } = props;
  const address = 'uri' in source ? viewedAddress(source.uri) : source.postsTo;
  if (address === undefined || isAbsoluteAddress(address)) return <PageView {...props} />;
  return <NoDataBackgroundView description={t('Link.refused')} />;
}

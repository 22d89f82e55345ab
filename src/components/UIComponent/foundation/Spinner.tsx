import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { t } from '@/i18n';

/** Tells that something is under way, to a screen reader too. */
export function Spinner(props: ActivityIndicatorProps) {
  return <ActivityIndicator accessibilityLabel={t('HUD.Loading')} {...props} />;
}

import { Linking } from 'react-native';
import { t } from '@/i18n';
import { isAbsoluteAddress, isSystemLink } from '../addresses';
import { _HandleError_ } from '../alerts';
import { _ShowNativePicker_ } from './pickers';

export const showRefusal = () => _HandleError_(t('Link.refused'), '', t('button.confirm'));

/** Hands a link to the browser or the app that it names. Says so when it is unsafe or nothing opens it. */
export function openInSystem(link: string): void {
  const address = link.trim();
  if (isSystemLink(address)) Linking.openURL(address).catch(showRefusal);
  else showRefusal();
}

/** Shows a web page in the host's own web view. */
export function openInHostPage(key: string, address: string): void {
  if (isAbsoluteAddress(address)) _ShowNativePicker_('', key, 'native_h5', { source: address });
  else showRefusal();
}

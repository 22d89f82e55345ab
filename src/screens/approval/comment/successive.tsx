/** Whether the next waiting document opens once this one has left the approver. */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { isYes } from '@/common/json';
import { space } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { usePreferences } from '@/services/preferences';
import { CheckRow } from './CheckRow';

/** The stored preference holds until the user toggles it. */
export function useSuccessive(): [successive: boolean, toggle: () => void] {
  const [chosen, setChosen] = useState<boolean>();
  const stored = isYes(usePreferences()['successive_approval_active_flag']);
  const successive = chosen ?? stored;
  return [successive, () => setChosen(!successive)];
}

export function SuccessiveRow(toggle: { checked: boolean; onPress: () => void }) {
  return <CheckRow {...toggle} title={t('ApprovalNote.successiveActive')} size="caption" style={styles.row} />;
}

const styles = StyleSheet.create({ row: { paddingHorizontal: space.lg } });

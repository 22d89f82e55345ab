/*
 * Holds the frame and the row that the bank and sub-branch pickers share, so both look and behave
 * alike. The frame keeps no search text itself but passes each change up to the screen that owns
 * the list.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { surface } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';

interface BankFrameProps {
  clearId: string;
  onClear: () => void;
  onSearch: (text: string) => void;
  children: ReactNode;
}

export function BankFrame({ clearId, onClear, onSearch, children }: BankFrameProps) {
  const clear = <HeaderButton title={t('button.clear')} testID={clearId} onPress={onClear} />;
  return (
    <ScreenFrame headerRight={clear} style={styles.page}>
      <SearchBarView onChangeText={onSearch} />
      {children}
    </ScreenFrame>
  );
}

/**
 * The id serves the testID only; the remaining props go to the row unchanged.
 */
export function BankRow({ id, ...row }: { id: number; title: string; selected: boolean; onPress: () => void }) {
  return <PickerRow {...row} mark="check" testID={`cell_bank_picker_${id}`} />;
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });

/*
 * Draws the rows of linked documents: a title between two rules, a summary of titled figures, and
 * a card for each document. The first two show only what their row holds. The document card also
 * reads the screen and its store, fetches the statuses of the document's type if they are missing,
 * and hands presses on to the actions that open or unlink the document.
 */
import { StyleSheet, View } from 'react-native';
import { ignoreFailure } from '@/common/promises';
import { getClaimLineDefaultContontainProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { readClaimCard, readOrigin } from '@/components/UIComponent/cards/readClaimCard';
import { hairline, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import type { CardAction } from '@/components/UIComponent/kit/documentCard';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { loadStatuses } from '@/services/setup/headerTypes';
import { getStatusConfig } from '../../facts/document';
import { isClaimChangable } from '../../facts/rights';
import { useScreenChanges } from '../../screen/hooks';
import type { CellProps } from '../../screen/types';
import { unlinkDocument } from './actChange';
import { showLinkDocument } from './actLinks';
import type { DocumentRow, SummaryRow, TitleRow } from './readRows';

export function LinkTitleCell({ row }: CellProps<TitleRow>) {
  return (
    <View style={styles.caption}>
      <View style={styles.rule} />
      <Text size="caption" color={ink.soft}>
        {row.title}
      </Text>
      <View style={styles.rule} />
    </View>
  );
}

/**
 * The title serves as the key of its group, so titles must be distinct within one row.
 */
export function LinkSummaryCell({ row }: CellProps<SummaryRow>) {
  return (
    <ClaimLineContainer {...getClaimLineDefaultContontainProps()}>
      <View style={styles.summary}>
        {row.groups.map(({ title, info }) => (
          <View key={title}>
            <Text size="caption" color={ink.soft}>
              {title}
            </Text>
            <Text>{info}</Text>
          </View>
        ))}
      </View>
    </ClaimLineContainer>
  );
}

export function LinkDocumentCell({ row: { record, view_only, test_index }, screen }: CellProps<DocumentRow>) {
  useScreenChanges(screen);
  const typeId = record.header_type_id ?? 0;
  // A record without a type is treated as type 0, for which nothing is loaded. For a real type an
  // empty list means that its statuses are still to be fetched.
  const lacksStatuses = typeId !== 0 && getStatusConfig(screen, typeId).length === 0;
  // Once the list is filled, `enabled` turns false. A failure is ignored, since the card can be
  // drawn without the statuses.
  useLoad({ query: typeId, load: loadStatuses, enabled: lacksStatuses, onFailure: ignoreFailure });
  const { fnd_user_list, theme } = screen.store.baseDataReducer;
  // Built for every card, but passed on only if the row is not `view_only` and the claim can be
  // changed. Opening the document by a press stays possible either way.
  const remove: CardAction = {
    name: t('button.remove'),
    theme: theme.action.negative,
    icon: 'BottomActionClaimUnlink',
    testID: `LINKED_action_${test_index}`,
    onPress: () => unlinkDocument(screen, record),
  };
  // Props from `readOrigin` follow those of `readClaimCard` and win where both set the same one.
  // An unknown creator gives an undefined name instead of an error.
  return (
    <PureClaimHeaderContainer
      {...readClaimCard(record, screen.store)}
      {...readOrigin(fnd_user_list.hash[record.created_by ?? 0]?.full_name, record.submit_date)}
      actions={!view_only && isClaimChangable(screen) ? [remove] : []}
      onPress={() => showLinkDocument(screen, record)}
    />
  );
}

const styles = StyleSheet.create({
  caption: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingTop: space.sm,
    paddingBottom: space.xs,
    paddingHorizontal: space.lg,
  },
  rule: { flex: 1, height: hairline, backgroundColor: surface.border },
  summary: { gap: space.sm, padding: space.md },
});

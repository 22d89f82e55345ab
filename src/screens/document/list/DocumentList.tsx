/*
 * Draws a paged list of documents as cards and connects each card to its two uses: a press opens
 * the document, and the action button calls the actor that the screen has passed down. What a card
 * shows and offers is read from the row, its type and the company's settings on each render, so
 * the cards hold no state of their own.
 */
import { StyleSheet } from 'react-native';
import type { DocumentListItem } from '@contract/api/documents';
import type { HeaderType, KeyedList } from '@contract/config';
import type { IconName } from '@/common/icons';
import { space } from '@/components/UIComponent/foundation';
import type { CardAction } from '@/components/UIComponent/kit/documentCard';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { NothingListed } from './NothingListed';
import { readCard, readCardAction, type CardActionKind } from './readCard';
import type { CardActor, ListScreenName } from './useCardActions';
import type { Documents } from './useDocuments';

/** A shorter list shows well enough where it ends. */
const ROWS_WITHOUT_END_TEXT = 20;

/**
 * With the index these make the ids of a card: the third one on MyDocuments is MyDocument_2, and
 * its button MyDocument_action_2.
 */
const TEST_IDS: Record<ListScreenName, string> = { MyDocuments: 'MyDocument', ClaimList: 'ClaimHeaderList' };

const ACTION_ICONS: Record<CardActionKind, IconName> = {
  delete: 'BottomActionDelete',
  withdraw: 'BottomActionWithdraw',
  close: 'BottomActionClaimClose',
};

interface CardContext {
  Root: ListScreenName;
  /** The documents are colleagues', and offer no action. */
  shared: boolean;
  types: KeyedList<HeaderType>;
  act: CardActor;
}

/** The documents of one segment, as cards. */
export function DocumentList({ list, emptyText, ...context }: CardContext & { list: Documents; emptyText: string }) {
  // The comparison is strict, so 20 rows end without the text and 21 end with it. Shared documents
  // do without it at any length.
  const hasEndText = !context.shared && list.rows.length > ROWS_WITHOUT_END_TEXT;
  return (
    <PagedList
      list={list}
      data={list.rows}
      extraData={context}
      keyExtractor={({ document_id, header_id }) => `${document_id}_${header_id}`}
      renderItem={({ item, index }) => <DocumentCard {...context} row={item} index={index} />}
      contentContainerStyle={styles.content}
      endText={hasEndText ? t('claim.MyDocument.NoMoreDocument') : undefined}
      empty={<NothingListed text={emptyText} />}
    />
  );
}

function DocumentCard({
  row,
  index,
  Root,
  shared,
  types,
  act,
}: CardContext & { row: DocumentListItem; index: number }) {
  const navigator = useNavigator();
  const { negative } = useTheme().action;
  const company = useAppSelector((state) => state.baseDataReducer.profile.company_interface);
  // Undefined as long as the configuration does not hold this type. The card is drawn all the
  // same, since both readers accept a missing type.
  const type = types.hash[row.header_type_id];
  // Shared rows skip the reading, and undefined then leaves the card without actions, just as it
  // does for an own document that offers none.
  const offered = shared ? undefined : readCardAction(row, type, company);

  // A type's own name for closing keeps its capitals, while the translated labels are put in lower
  // case. An empty name falls back to the translation.
  const button = (action: CardActionKind): CardAction => ({
    name: (action === 'close' && type?.close_name) || t(`button.${action}`).toLowerCase(),
    theme: negative,
    icon: ACTION_ICONS[action],
    testID: `${TEST_IDS[Root]}_action_${index}`,
    onPress: () => act(action, row, type),
  });

  // Ids that the row lacks are passed on as 0.
  function open() {
    navigator.push('ClaimMain', {
      headerId: row.header_id ?? 0,
      documentId: row.document_id ?? 0,
      headerTypeId: row.header_type_id ?? 0,
      ShareFlag: shared,
      GoBackFlag: false,
      Root,
    });
  }

  // A revision gives the status its colour on MyDocuments only; under ClaimList the document's own
  // status does.
  return (
    <PureClaimHeaderContainer
      {...readCard(row, type, Root === 'MyDocuments')}
      actions={offered && [button(offered)]}
      testID={`${TEST_IDS[Root]}_${index}`}
      onPress={open}
    />
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: space.sm, paddingBottom: space.xl },
});

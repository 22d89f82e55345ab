/** What the document picker and the book picker draw alike. */
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import type { DocumentListItem } from '@contract/api/documents';
import type { ClaimHeader } from '@contract/claim';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { space } from '@/components/UIComponent/foundation';
import type { CardAction, ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { PagedList } from '@/components/UIComponent/PagedList';
import { t } from '@/i18n';
import { cacheClaim, isCachedAs } from '@/services/document/linkedDocuments';
import { withBusy } from '@/services/host/hud';
import type { PagedRows } from '@/services/lists/usePagedList';
import { useNavigator } from '@/services/navigation';
import { useTheme } from '@/store';
import { NothingListed } from '../list/NothingListed';

export const PAGE_SIZE = 20;
/**
 * The closing text is for long lists: 40 rows show none, 41 do.
 */
const ROWS_WITHOUT_END_TEXT = 40;

/**
 * `Row` is generic so that both pickers can supply their own rows, keys and card drawing; whatever
 * is selected stays with the caller.
 */
interface OfferListProps<Row> {
  list: PagedRows<Row>;
  keyOf: (row: Row) => number;
  /** The whole document of a row, to be looked at. */
  fetchDocument: (row: Row) => Promise<ClaimHeader>;
  /** The link press. */
  onLink: (row: Row) => unknown;
  /** A single choice: the button on each card. */
  action: Pick<CardAction, 'name' | 'icon'>;
  /** A multiple choice, in place of those buttons. */
  choice?: { keys: readonly unknown[]; disabled?: readonly number[]; onDone: () => void };
  /** Draws the row's card with these properties. */
  children: (row: Row, card: ClaimHeaderContainerProps) => ReactElement;
}

export function OfferList<Row extends DocumentListItem>(props: OfferListProps<Row>) {
  const { list, keyOf, fetchDocument, onLink, action, choice, children } = props;
  const navigator = useNavigator();
  const { positive } = useTheme().action;

  async function show(row: Row) {
    const linkHeaderId = row.header_id;
    // The viewer is told to use cached data, so the document has to be stored before the push. A
    // row that is already cached as listed skips the request.
    if (!isCachedAs(row)) await withBusy(async () => cacheClaim(linkHeaderId, await fetchDocument(row)));
    // The fetch can outlast the user's stay on this screen.
    if (navigator.isFocused())
      navigator.push('LinkDocument', { linkHeaderId, RelatedViewOnly: true, CacheDataFlag: true, GoBackFlag: true });
  }

  // Pressing the card itself shows the document in both forms. The link press sits on a button for
  // a single choice and on the checkbox for a multiple one, and both end in `onLink`.
  function cardOf(row: Row, index: number): ClaimHeaderContainerProps {
    const card = { testID: `LINK_DOCUMENT_DETAIL_${index}`, onPress: () => show(row) };
    const link = () => onLink(row);
    if (!choice) {
      const name = action.name.toLowerCase();
      return {
        ...card,
        actions: [{ ...action, name, theme: positive, testID: `LINK_DOCUMENT_${index}`, onPress: link }],
      };
    }
    // The checkbox mirrors the caller's keys and keeps no state, so a press that the caller
    // refuses leaves it as it was.
    return {
      ...card,
      selectable: true,
      selected: choice.keys.includes(keyOf(row)),
      selectDisable: choice.disabled?.includes(keyOf(row)),
      selectTestID: `LINK_DOCUMENT_Multi_${index}`,
      onPressSelect: link,
    };
  }

  const noMore = t('claim.MyDocument.NoMoreDocument');
  // `props` goes in as extra data because a changed selection leaves `list.rows` untouched, and
  // the cards would otherwise keep their old checkmarks.
  return (
    <>
      <PagedList
        list={list}
        data={list.rows}
        extraData={props}
        keyExtractor={(row) => String(keyOf(row))}
        renderItem={({ item, index }) => children(item, cardOf(item, index))}
        contentContainerStyle={styles.content}
        endText={list.rows.length > ROWS_WITHOUT_END_TEXT ? noMore : undefined}
        empty={<NothingListed text={noMore} />}
      />
      {choice && <DoneBar count={choice.keys.length} onDone={choice.onDone} />}
    </>
  );
}

/**
 * With three keys the label ends in "(3)". At zero the button stays visible without a number, and
 * pressing it does nothing, so an empty selection is not handed back.
 */
function DoneBar({ count, onDone }: { count: number; onDone: () => void }) {
  const title = count > 0 ? `${t('button.done')} (${count})` : t('button.done');
  return (
    <ClaimActionButton actions={[{ title, testID: 'LINK_DOCUMENT_Done', onPress: () => count > 0 && onDone() }]} />
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: space.sm, paddingBottom: space.xl },
});

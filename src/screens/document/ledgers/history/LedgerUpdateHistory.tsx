/*
 * Lists the changes made to one ledger, a card for each, with buttons leading to the document
 * behind a change and to the recorded fields. The records load in a single fetch, after which the
 * users who made the changes are requested. The cards take user names from the store, so a name
 * can appear after its card does. What a card offers depends on its record and on whether a header
 * or a line was opened.
 */
import { StyleSheet, View } from 'react-native';
import type { LedgerHistoryRecord } from '@contract/api/ledgers';
import { asList } from '@/common/json';
import {
  Button,
  flexible,
  ink,
  radius,
  space,
  surface,
  testId,
  Text,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { PagedList } from '@/components/UIComponent/PagedList';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { getLedgerUpdateHistory } from '@/services/api/ledgers';
import { fetchUsers } from '@/services/document/lookups';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { usePagedList } from '@/services/lists/usePagedList';
import { useNavigator, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { NothingListed } from '../../list/NothingListed';
import { viewDocument, viewRelatedLines } from './actHistory';
import { operatorOf, readSummary } from './readHistory';

type Params = ScreenParams<'LedgerUpdateHistory'>;

/** The records come all at once, and have no ids but their places. */
async function fetchHistory({ ledger_config, type, ledger_id }: Params) {
  // The id is compared with undefined so that 0 still counts as an id. Without a configuration, a
  // type or an id, nothing is requested and the list is empty.
  const isNamed = ledger_config && type && ledger_id !== undefined;
  const records = isNamed ? await getLedgerUpdateHistory(ledger_config, type, ledger_id) : [];
  // The position is stored with the record because cards, keys and test ids all need it. It
  // identifies a record within this one answer and not across reloads.
  return { rows: records.map((record, index) => ({ record, index })) };
}

/** What has happened to one ledger header or line, and which document did it. */
export function LedgerUpdateHistory({ params }: ScreenProps<'LedgerUpdateHistory'>) {
  const list = usePagedList({
    query: params,
    fetchPage: fetchHistory,
    idOf: ({ index }) => index,
    // Names are fetched apart from the history, so trouble with them is reported while the records
    // stay listed.
    onLoaded: ({ rows }) =>
      showFailureOf(
        fetchUsers(
          rows.map(({ record }) => operatorOf(record)),
          _NetworkError_,
        ),
      ),
  });
  return (
    <ScreenFrame>
      <PagedList
        list={list}
        data={list.rows}
        keyExtractor={({ record, index }) => `${record.change_type}_${index}`}
        renderItem={({ item }) => <HistoryCard {...item} params={params} />}
        contentContainerStyle={styles.content}
        empty={<NothingListed text={t('MSG.NoAvailableData')} />}
      />
    </ScreenFrame>
  );
}

/**
 * Summary rows come from readSummary, which runs again whenever the store's user list changes.
 */
function HistoryCard({ record, params, index }: { record: LedgerHistoryRecord; params: Params; index: number }) {
  const navigator = useNavigator();
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const { ledger_config, ledger_config_id, type } = params;
  // Without a signature there is no document to fetch, so both document buttons are left out and
  // just the fields can be viewed.
  const hasDocument = Boolean(record.header_id_signature);
  // Related lines make sense for a ledger line whose record names document lines; a ledger header
  // doesn't offer them even when ids are present.
  const hasLines = hasDocument && type === 'line' && asList(record.document_line_ids).length > 0;

  // The name doubles as the last part of the translation key, so a new button needs a text under
  // Ledger.UpdateHistory.
  const button = (name: 'viewRelatedLines' | 'viewDocument' | 'viewAllFields', onPress: () => unknown) => (
    <Button title={t(`Ledger.UpdateHistory.${name}`)} look="card" compact onPress={onPress} style={styles.button} />
  );
  // The type goes along because the next screen chooses between header and line columns by it. The
  // record is passed whole, so its history data needn't be fetched again.
  const viewAllFields = () =>
    navigator.push('LedgerUpdateHistoryDetail', { mode: 'ledger', record, ledger_config, ledger_config_id, type });

  return (
    <View {...testId(`Ledger_history_${index}`)} style={styles.card}>
      {readSummary(record, users).map(({ name, label, text }) => (
        <View key={name} style={[styles.row, wrapsWhenLarge()]}>
          <Text color={ink.soft}>{label}</Text>
          <Text numberOfLines={1} align="right" style={flexible}>
            {text}
          </Text>
        </View>
      ))}
      <View style={styles.buttons}>
        {hasLines && button('viewRelatedLines', () => viewRelatedLines(navigator, record, params))}
        {hasDocument && button('viewDocument', () => viewDocument(navigator, record))}
        {button('viewAllFields', viewAllFields)}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: space.xl },
  card: {
    marginTop: space.md,
    marginHorizontal: space.lg,
    paddingTop: space.md,
    paddingHorizontal: space.md,
    borderRadius: radius.md,
    backgroundColor: surface.card,
  },
  row: { flexDirection: 'row', gap: space.md, paddingVertical: space.xxs },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: space.sm,
    paddingVertical: space.xs,
  },
  button: { minWidth: 72 },
});

/*
 * Draws the bottom bar of the ledger list and turns the chosen rows into actions. While a document
 * is choosing a ledger the bar is a single import button; while browsing it is a row of selection
 * actions above the buttons that start documents. Both are fed by the one object that useLedgers
 * returns, and the work itself is handed to the functions of actLedgers. The bar keeps no state of
 * its own, so titles, ticks and offers follow from the selection and the segment at each render.
 */
import { StyleSheet, View } from 'react-native';
import type { LedgerConfig } from '@contract/api/ledgers';
import type { HeaderType } from '@contract/config';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { hairline, space, surface } from '@/components/UIComponent/foundation';
import { BarItem } from '@/components/UIComponent/kit/BarItem';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { useImport } from '@/services/lists/useImport';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';
import {
  createLedger,
  importLedger,
  referenceTo,
  setStatus,
  shareLedger,
  showHistory,
  startFromLedger,
} from './actLedgers';
import { isShareEnabled, readStartableTypes } from './readList';
import type { Ledgers } from './useLedgers';

/**
 * Undefined for no row and also for two or more, so whatever needs one row goes away or is
 * disabled as soon as a second one is ticked.
 */
const onlyChosen = ({ selection: { records } }: Ledgers) => (records.length === 1 ? records[0] : undefined);

/**
 * Without a config the browsing bar stays empty, because both of its parts need the config's id
 * and setup. The import button doesn't wait for it: importLedger takes the config id from the
 * params.
 */
export function LedgerBar({ ledgers }: { ledgers: Ledgers }) {
  if (ledgers.mode !== 'all') return <ImportButton ledgers={ledgers} />;
  return (
    ledgers.config && (
      <>
        <SelectionActions ledgers={ledgers} config={ledgers.config} />
        <DocumentButtons ledgers={ledgers} config={ledgers.config} />
      </>
    )
  );
}

function ImportButton({ ledgers }: { ledgers: Ledgers }) {
  const navigator = useNavigator();
  const { importDisabled, start } = useImport();
  const row = onlyChosen(ledgers);
  const action: ActionButtonItem = {
    title: t('button.import'),
    testID: `Ledger.import_${ledgers.mode}`,
    disable: importDisabled || !row,
    // The check on row narrows its type for importLedger, which disable can't do for the compiler.
    onPress: () => row && start(() => importLedger(navigator, ledgers.params, row)),
  };
  return <ClaimActionButton actions={[action]} />;
}

/**
 * The config is required here, unlike in Ledgers, so both parts can use it without checking.
 * LedgerBar renders them only when there is one.
 */
interface BarProps {
  ledgers: Ledgers;
  config: LedgerConfig;
}

/**
 * With nothing ticked only the select-all item shows. One ticked row adds history, status and,
 * where allowed, share. With three ticked, history and share are gone and the status item acts on
 * all three.
 */
function SelectionActions({ ledgers, config }: BarProps) {
  const navigator = useNavigator();
  const { selection, segment, list, params } = ledgers;
  const { records, all } = selection;
  const row = onlyChosen(ledgers);
  const isComplete = segment.status === 'complete';
  // Limited to header level because shareLedger sends the row's id as a ledger_header_id, while at
  // line level that id belongs to a line.
  const mayShare = isShareEnabled(config, params) && segment.tab === 'me' && segment.level === 'header';

  // The target is the opposite of the status being shown: rows ticked in the complete list become
  // incomplete. A false answer leaves the rows and ticks as they are. After a true one the rows no
  // longer belong to this status, so the list is loaded anew.
  async function switchStatus() {
    if (await setStatus(navigator, config, records, isComplete ? 'incomplete' : 'complete')) await list.reload();
  }

  return (
    <View style={styles.selection}>
      <View style={styles.selectAll}>
        <BarItem
          icon={all ? 'ItemSelected' : 'AllDeselected'}
          title={records.length > 0 ? `${t('button.selected')} ${records.length}` : t('button.pagingSelectAll')}
          checked={all}
          testID="Ledger.select_all"
          onPress={all ? selection.clear : selection.selectAll}
        />
      </View>
      {row && (
        <BarItem
          icon="UpdateHistory"
          title={t('Ledger.UpdateHistory.title')}
          testID="Ledger.history"
          onPress={() => showHistory(navigator, config, row)}
        />
      )}
      {records.length > 0 && (
        <BarItem
          icon="ExpenseGroup"
          title={t(isComplete ? 'Ledger.setInComplete' : 'Ledger.setComplete')}
          testID="Ledger.status"
          onPress={switchStatus}
        />
      )}
      {row && mayShare && (
        <BarItem
          icon="BottomActionShare"
          title={t('button.share')}
          testID="Ledger.share"
          onPress={() => shareLedger(navigator, config, row)}
        />
      )}
    </View>
  );
}

/**
 * Offers up to three kinds of documents, each only if readStartableTypes leaves it a type. On the
 * shared tab with complete ledgers there are no buttons at all: create and change need the "me"
 * tab, and update_paid_amount needs the incomplete status.
 */
function DocumentButtons({ ledgers, config }: BarProps) {
  const navigator = useNavigator();
  const modal = useModal();
  const allTypes = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const types = readStartableTypes(config, ledgers.segment, allTypes);
  const { create_btn_name, update_paid_amount_btn_name, change_btn_name } = config.ledger_setup ?? {};
  const row = onlyChosen(ledgers);

  // Gives a list of one button or none, so that the results can be spread into actions without
  // sorting out gaps.
  function button(kind: keyof typeof types, title: string): ActionButtonItem[] {
    // Only create works without a row. For the others the chosen row goes along as a reference,
    // and for a change that reference also names the row's id as the header.
    const start = ({ type_id }: HeaderType) =>
      kind === 'create'
        ? createLedger(navigator, type_id)
        : row && startFromLedger(navigator, type_id, referenceTo(row, config.id, kind === 'change'));
    const choices = types[kind].map((type) => ({ name: type.type ?? '', onPress: () => start(type) }));
    // False for create, and spreading false adds nothing, so that button keeps its default look
    // and is never disabled here. The other two stay visible but disabled until exactly one row is
    // chosen.
    const ofRow = kind !== 'create' && ({ look: 'secondary', disable: !row } as const);
    const onPress = () => chooseAmong(modal, choices);
    return choices.length > 0 ? [{ title, testID: `Ledger.${kind}`, onPress, ...ofRow }] : [];
  }

  const actions = [
    ...button('create', create_btn_name || t('Ledger.create')),
    ...button('update_paid_amount', update_paid_amount_btn_name || t('Ledger.updatePaidAmount')),
    ...button('change', change_btn_name || t('Ledger.change')),
  ];
  return <ClaimActionButton actions={actions} />;
}

/**
 * The automatic right margin of selectAll takes up the free width, which keeps it at the left edge
 * while the other items gather at the right and wrap when they don't fit.
 */
const styles = StyleSheet.create({
  selection: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: space.md,
    paddingHorizontal: space.lg,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
    backgroundColor: surface.card,
  },
  selectAll: { marginRight: 'auto' },
});

/*
 * Shows one serial under two tabs, its columns and its operation history. The route's serial_id
 * drives two independent loads: one gathers the serial with the records behind its codes, the
 * other its history. A third load fetches the users named in the history, so it waits for the
 * second. The functions of readDetail turn the answers into texts, and the components here lay
 * those out, with a link to the first linked document where there is one.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Id, Maybe } from '@contract/base';
import type { FndUser } from '@contract/people';
import { asRecords, isPresent } from '@/common/json';
import { CellArrow, CellRow, CellTitle, CellValue } from '@/components/UIComponent/cells/CellParts';
import { flexible, ink, space, surface, Touchable } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { fecthTransSerialHistoty, fetchTransSerialBySerialId } from '@/services/api/transactions';
import { showClaimDetail } from '@/services/document/showClaimDetail';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { FileAttachmentListView } from './FileAttachmentListView';
import { HistoryBlock } from './HistoryBlock';
import { readDetailRows, readHistoryEntry, userIdsOf, type SerialDetail } from './readDetail';

/**
 * Run through the same rows as a real serial, this gives the placeholder its labels with blank
 * values. Rows that depend on a status or a transaction type, such as delivery_date or payer, stay
 * out until the loaded record calls for them.
 */
const NOTHING: SerialDetail = { serial: {} };

async function lookUp(type: string, id: Maybe<Id>): Promise<object | undefined> {
  // An absent id costs no request and gives undefined, as does an id for which the answer is
  // empty. The service takes a list of ids, hence the one-element array and the [0].
  return isPresent(id) ? (await getWebConfigByIds<object>(type, [id]))[0] : undefined;
}

async function fetchDetail(id: Id): Promise<SerialDetail> {
  // The serial has to come first, as it holds the ids of all the lookups below. If the answer is
  // empty, the default {} leaves those ids absent, and the screen shows blank columns instead of
  // throwing.
  const [serial = {}] = await fetchTransSerialBySerialId(id);
  // The five lookups don't depend on each other, so they run together. One that rejects makes the
  // whole detail fail, as Promise.all passes the rejection on.
  const [transFlag, transType, supplier, customer, branch] = await Promise.all([
    lookUp('lov:Transaction Flag', serial.rec_pay_id),
    lookUp('lov:Transaction Type', serial.trans_method_id),
    lookUp('supplier', serial.supplier_id),
    lookUp('customer', serial.customer_id),
    lookUp('branch', serial.branch_id),
  ]);
  return { serial, transFlag, transType, supplier, customer, branch };
}

export function TransSerialDetailScreen({ params: { serial_id, GoBackFlag, Root } }: ScreenProps<'TransSerialDetail'>) {
  const navigator = useNavigator();
  const { primary } = useTheme().theme;
  // The index is also the key of the ScrollView, so a change of tab mounts a new one and the
  // scroll offset of the other tab is not carried over.
  const [selectedIndex, setSelectedIndex] = useState(0);

  // With GoBackFlag no target is named, otherwise Root is. Only the load of the detail gets this
  // as its way out after a failure; the history load has no such handler.
  const leave = () => navigator.handBack(GoBackFlag ? undefined : Root);
  const detail = useLoad({
    query: serial_id,
    load: fetchDetail,
    onFailure: (failure) => _NetworkError_(failure, leave),
  });
  const history = useLoad({ query: serial_id, load: fecthTransSerialHistoty });
  const userIds = userIdsOf(history.data ?? []);
  // Before the history arrives there are no ids and this load stays disabled. Until the users are
  // there the empty list stands in, so the history can be drawn first and gets its names on a
  // later render.
  const { data: users = [] } = useLoad({
    query: userIds,
    enabled: userIds.length > 0,
    load: (ids) => getWebConfigByIds<FndUser>('user', ids),
  });

  return (
    <ScreenFrame style={styles.page}>
      <SegmentedControl
        selectedIndex={selectedIndex}
        firstTitle={t('TransSerialDetail.Detail')}
        secondTitle={t('TransSerialDetail.OperationHistory')}
        onFirstClick={() => setSelectedIndex(0)}
        onSecondClick={() => setSelectedIndex(1)}
        activateTextColor={primary}
        underlineFlag
      />
      <ScrollView key={selectedIndex}>
        {selectedIndex === 0 ? (
          <Loaded load={detail} placeholder={<Columns detail={NOTHING} />}>
            {(loaded) => <Columns detail={loaded} />}
          </Loaded>
        ) : (
          <Loaded load={history}>
            {(entries) =>
              entries.length === 0 ? (
                <NoDataBackgroundView description={t('MSG.NoAvailableData')} />
              ) : (
                entries.map((entry, index) => <HistoryBlock key={index} {...readHistoryEntry(entry, users)} />)
              )
            }
          </Loaded>
        )}
      </ScrollView>
    </ScreenFrame>
  );
}

function Columns({ detail }: { detail: SerialDetail }) {
  const navigator = useNavigator();
  const { attachments, link_docs } = detail.serial;
  // Only the first linked document can be opened, the same one whose number readDetail puts in the
  // row. Without one, linked is undefined and the row gets no onPress.
  const [linked] = asRecords(link_docs);
  const openLinked = () => showClaimDetail(navigator, linked?.document_id);
  return (
    <>
      {readDetailRows(detail).map(({ name, ...row }) => (
        <Row key={name} {...row} onPress={name === 'link_docs' && linked ? openLinked : undefined} />
      ))}
      {Array.isArray(attachments) && <FileAttachmentListView attachments={attachments} />}
    </>
  );
}

interface RowProps {
  label: string;
  value: string;
  onPress?: () => unknown;
}

/**
 * A row without onPress is a plain View with selectable text. With onPress it becomes a Touchable
 * with an arrow, and its text is not selectable, so that a touch on the value is meant for the
 * press.
 */
function Row({ label, value, onPress }: RowProps) {
  const Frame = onPress ? Touchable : View;
  return (
    <Frame {...(onPress && { onPress })}>
      <CellRow>
        <CellTitle title={label} titleColor={ink.muted} />
        <View style={styles.value}>
          <CellValue value={value} selectable={!onPress} />
          {onPress && <CellArrow />}
        </View>
      </CellRow>
    </Frame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  value: { ...flexible, flexDirection: 'row', alignItems: 'center', gap: space.xs },
});

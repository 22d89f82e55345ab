/*
 * Shows the shared kit components in their main variants, fed by constants at module level and a
 * little local state. Controls holds the search text, one segment index and the entries of the
 * picker bar; Cards holds a single selection flag. Several samples share each piece of state on
 * purpose of layout, so pressing one sample also changes its neighbours. The remaining samples at
 * the end of the page are static.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { space, surface, Text } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PickerBottomAction, type PickerSelectedEntry } from '@/components/UIComponent/kit/PickerBottomAction';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { SearchBarView } from '@/components/UIComponent/kit/SearchBarView';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { SelectableContainerCell } from '@/components/UIComponent/kit/SelectableContainerCell';
import { Timeline } from '@/components/UIComponent/kit/Timeline';
import { ZoomableImage } from '@/components/UIComponent/kit/ZoomableImage';
import { t } from '@/i18n';
import { Specimen } from '../Specimen';

const { processing, failed } = SystemTheme.status_identifier;
const white = { backgroundColor: surface.card };

/**
 * The base sample, with icon, status, amount and date all filled in. Other samples spread it, so a
 * change here shows in several cards.
 */
const claim: ClaimHeaderContainerProps = {
  title: 'Travel claim',
  documentNum: 'EXP20240500012',
  iconUrl: 'ico_basic.png',
  iconColorTheme: { tintColor: processing.primary, backgroundColor: processing.background },
  statusInfo: { statusValue: 'Approving', statusColor: processing },
  formulaDescription: {
    description: 'Customer visit, Hangzhou',
    amountObj: { amountPrefix: 'CNY', value: '3,280.50', showDate: '2024-05-10' },
  },
  creator: 'Submitted by: Lin Wei',
  extraDate: '2024-05-12',
};

/**
 * Overrides the base with long text to test wrapping and truncation. The spread is shallow:
 * formulaDescription is replaced as a whole, so showDate from the base is gone, while the document
 * number, icon and extraDate carry over. The description is one sentence repeated three times.
 */
const longClaim: ClaimHeaderContainerProps = {
  ...claim,
  title: '华东区域客户拜访及年度渠道大会差旅费用报销单',
  statusInfo: { statusValue: '已驳回', statusColor: failed },
  formulaDescription: {
    description: '上海、杭州、南京三地客户拜访，含往返高铁、住宿四晚、市内交通及客户招待费用。'.repeat(3),
    amountObj: { amountPrefix: 'CNY', value: '12,345,678.90', amountSuffix: '（含税）' },
  },
  exceptionLevel: 1,
  creator: '提交人：欧阳晓明，部门：华东大区销售二部',
};

/**
 * Has no icon, status or creator, and gives ledgerAmountObj where the other samples give
 * amountObj, so the card must cope with those fields being absent.
 */
const ledger: ClaimHeaderContainerProps = {
  title: 'Office lease',
  documentNum: 'LED0007',
  formulaDescription: { ledgerAmountObj: { remainingValue: '48,000.00', payValue: '12,000.00' } },
  extraDate: '2024-06-01',
};

/**
 * Only Reject is disabled. As it is second in the list, even the shortest slice, slice(0, 2),
 * shows an enabled and a disabled action side by side.
 */
const actions = ['Approve', 'Reject', 'Forward', 'Comment'].map((name) => ({ name, disabled: name === 'Reject' }));

function Cards() {
  // One flag serves the selectable cards and both rows, so pressing any of those that report a
  // press flips them all together.
  const [selected, setSelected] = useState(true);
  // Rebuilt on each render, so onPressSelect negates the value currently shown. Spreading it after
  // the claim adds selection without touching the other card fields.
  const selectable = { selectable: true, selected, onPressSelect: () => setSelected(!selected) };
  return (
    <>
      <Specimen title="Document card: plain, long, ledger, selectable">
        <ClaimHeaderContainer {...claim} />
        <ClaimHeaderContainer {...longClaim} actions={actions.slice(0, 2)} />
        <ClaimHeaderContainer {...ledger} />
        <ClaimHeaderContainer {...claim} {...selectable} />
      </Specimen>
      <Specimen title="Compact card: four actions, long, selectable, not selectable, placeholder">
        <PureClaimHeaderContainer {...claim} actions={actions} />
        <PureClaimHeaderContainer {...longClaim} />
        <PureClaimHeaderContainer {...claim} {...selectable} actions={actions.slice(0, 3)} />
        <PureClaimHeaderContainer documentNum="EXP20240500013" title="Draft" selectable selectDisable />
        <PureClaimHeaderContainer previewFlag actions={actions.slice(0, 2)} />
      </Specimen>
      <Specimen title="Selectable row: plain, group with border">
        <SelectableContainerCell {...selectable} backgroundColor={surface.card}>
          <Text>Sales</Text>
        </SelectableContainerCell>
        <SelectableContainerCell {...selectable} groupSelectFlag withBorderFlag contentBackgroundColor={surface.card}>
          <Text>May 2024</Text>
        </SelectableContainerCell>
      </Specimen>
    </>
  );
}

/**
 * A large selection to load the picker bar with. Values run from 0 to 4999 while the names run
 * from Employee 1 to Employee 5000, so value 41 is shown as Employee 42.
 */
const CROWD = Array.from({ length: 5000 }, (_, value) => ({ value, display: `Employee ${value + 1}`, editable: true }));

/**
 * The first entry leaves out editable and the other two set it, which puts a fixed and a removable
 * person in the same bar. The last name is long enough to strain the layout.
 */
const PEOPLE: PickerSelectedEntry[] = [
  { value: 1, display: 'Lin Wei (fixed)' },
  { value: 2, display: '欧阳晓明', editable: true },
  { value: 3, display: 'Maximiliana Fernández de Córdoba y Castro', editable: true },
];
/**
 * Without "as const" the icon would widen to string and no longer match a type that accepts
 * specific icon names.
 */
const extraActions = ['New', 'Scan', 'Import', 'Share'].map((title) => ({
  title,
  icon: 'BottomActionAdd' as const,
  // Does nothing, since these entries are here to be drawn and not to act.
  onPress() {},
}));

function Controls() {
  // Shared by both segmented controls and the two picker rows. Pressing the Hangzhou row sets it
  // to 1, which also moves both controls to their second segment, and the other way round.
  const [index, setIndex] = useState(0);
  const [searched, setSearched] = useState('');
  // Starts with the three people and takes whatever the first bar reports. "Select All" in the
  // second bar replaces it with the 5000 entries and does not merge them, so the overlapping
  // values 1 to 3 do not clash. The second bar itself always receives an empty list and ignores
  // changes, so it keeps showing the required and empty case.
  const [held, setHeld] = useState(PEOPLE);
  const segments = { selectedIndex: index, onFirstClick: () => setIndex(0), onSecondClick: () => setIndex(1) };
  return (
    <>
      <Specimen title={`Search field (reported: "${searched}")`}>
        <View style={white}>
          <SearchBarView onChangeText={setSearched} />
        </View>
      </Specimen>
      <Specimen title="Segments: plain, bordered">
        <SegmentedControl {...segments} firstTitle="Images" secondTitle="Files" underlineFlag />
        <SegmentedControl {...segments} firstTitle="图片" secondTitle="文件" borderStyleFlag />
      </Specimen>
      <Specimen title="Picker rows and bar">
        <View style={white}>
          <PickerRow
            title="Lin Wei"
            description="Sales | lin@example.com"
            mark="box"
            selected={index === 0}
            onPress={() => setIndex(0)}
          />
          <PickerRow
            title="Hangzhou"
            description="Zhejiang"
            inline
            mark="check"
            selected={index === 1}
            onPress={() => setIndex(1)}
          />
        </View>
        <PickerBottomAction selected={held} onSelectedChange={setHeld} extraActions={extraActions} />
      </Specimen>
      <Specimen title='Picker bar: required and empty; "Select All" fills the bar above'>
        <PickerBottomAction
          selected={[]}
          onSelectedChange={() => {}}
          extra_info={{ required_flag: true }}
          onSelectAll={() => setHeld(CROWD)}
        />
      </Specimen>
    </>
  );
}

/**
 * A plain function that returns an element, called directly rather than used as a component. Its
 * bottom padding makes the gap before the next stop on the line.
 */
const stop = (name: string) => <Text style={{ paddingBottom: space.lg }}>{name}</Text>;

/**
 * The second stop of the time line is given no color, so the page shows a stop with an explicit
 * colour next to one without.
 */
export default function KitPage() {
  return (
    <>
      <Controls />
      <Cards />
      <Specimen title="Time line">
        <Timeline
          items={[
            { key: 1, customContent: stop('Shanghai'), color: processing.primary },
            { key: 2, customContent: stop('Hangzhou') },
          ]}
          footerView={<Text>Home</Text>}
          style={[white, { padding: space.lg }]}
        />
      </Specimen>
      <Specimen title="Empty list">
        <NoDataBackgroundView description={t('MSG.NoAvailableData')} />
      </Specimen>
      <Specimen title="Zoomable image">
        <ZoomableImage attachment_url="sample-receipt.png" style={[white, { height: 120 }]} />
      </Specimen>
    </>
  );
}

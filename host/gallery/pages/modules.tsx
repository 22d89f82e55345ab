/*
 * Shows the line modules of a document: custom cards, budget lines, budget transfers and the
 * information dialog. Custom cards get their props from getModuleLineProps, which cardOf feeds
 * with a sample line and matching column definitions. Sample lines and layouts are module
 * constants, reused across cards so that variants differ only in what is being shown. Delete and
 * budget buttons just raise a message, so no sample is changed by pressing them.
 */
import { useState } from 'react';
import type { DocumentLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { Button } from '@/components/UIComponent/foundation';
import { BaseBudgetLineContent } from '@/components/UIComponent/modules/BaseBudgetLineContent';
import { BudgetLineContainer } from '@/components/UIComponent/modules/BudgetLineContainer';
import { CustomLineContent } from '@/components/UIComponent/modules/CustomLineContent';
import { getModuleLineProps, type ModuleLineSource } from '@/components/UIComponent/modules/moduleLineProps';
import { PopInfoModal } from '@/components/UIComponent/modules/PopInfoModal';
import { _HandleError_ } from '@/services/alerts';
import { useTheme } from '@/store';
import { Specimen } from '../Specimen';

/**
 * Maps a column name to its label and type. A key used in a sample line needs an entry here, or
 * the list built in cardOf would name a column that has no definition.
 */
const COLUMNS: Record<string, [label: string, type: string]> = {
  start_datetime: ['Start', 'datetime'],
  end_datetime: ['End', 'date'],
  duration_hour: ['Hours', 'decimal'],
  line_date: ['Day', 'text'],
  project: ['Project', 'text'],
  place: ['地点', 'text'],
  cost: ['Cost', 'amount'],
  comments: ['Comments', 'text'],
};

/**
 * Months count from zero in Date.UTC, so this is 31 May 2026, 01:00 UTC. The local hour shown
 * depends on the time zone of the device.
 */
const START = Date.UTC(2026, 4, 31, 1);
/**
 * One hour in milliseconds, the unit of the timestamps above.
 */
const HOUR = 3_600_000;
const LONG =
  'Workshop with the purchasing teams of both plants, followed by a tour of the new line and a working dinner';
const onPressDelete = () => _HandleError_('Delete');
const onPressShowBudget = () => _HandleError_('View budget');

/** A card with a column for each value of the line. */
function cardOf(moduleType: string, line: DocumentLine, more?: Partial<ModuleLineSource>) {
  // Every known column is defined whatever the line holds; the list below decides which of them
  // apply to the card. The tuple annotation keeps Object.fromEntries typed by name and definition.
  const hash = Object.fromEntries(
    Object.entries(COLUMNS).map(([name, [label, type]]): [string, ColumnDefinition] => [
      name,
      { id: 1, application_column_name: name, end_user_column_name: label, column_type: type, enabled_flag: 'Y' },
    ]),
  );
  // Columns follow the order in which the keys of the line were written. An empty line gives an
  // empty list, which is the "without times" sample.
  const columns = { list: Object.keys(line), hash };
  // The extra values are spread last so that they win: passing validFlag false turns the default
  // of true around, and block or engineResultCount are simply added.
  return getModuleLineProps({ path: 'custom_line', validFlag: true, moduleType, line, columns, ...more });
}

/**
 * Overrides for one card: its own colours and two rows of cells. The first row pairs the place
 * with a right-aligned cost, the second holds the comments alone. The names must match keys of the
 * line shown with it, here visit.
 */
const configured = {
  theme: { primary: '#1B8560', tint: '#7CC4AA', background: '#E8F6F0' },
  info_layout: [
    [{ application_column_name: 'place' }, { application_column_name: 'cost', type: 'raw', align: 'right' }],
    [{ application_column_name: 'comments', type: 'label' }],
  ],
};
const visit = { project: 'P-01 Harbour', place: '上海市浦东新区', cost: 12800.5, comments: LONG };
/**
 * Nine hours after the start gives 10:00 UTC on the same day, in agreement with duration_hour. The
 * end column is typed as date while the start is datetime, so the card meets both types. The
 * fields of visit follow last and overlap none of these.
 */
const overtime = { start_datetime: START, end_datetime: START + 9 * HOUR, duration_hour: 9, ...visit };
/**
 * The transfer sample uses the first two entries for its "From" side and all three for "To", so
 * the two sides differ in length and one holds a long value.
 */
const dimensions = [
  { endUserColumnName: 'Department', displayValue: 'Sales East' },
  { endUserColumnName: '科目', displayValue: '差旅费' },
  { endUserColumnName: 'Project', displayValue: LONG },
];
/**
 * The first entry holds a Markdown table, with its line breaks inside one string, and the second
 * plain prose. Both go to the dialog in either style, so each style has to cope with both kinds of
 * content.
 */
const allowances = [
  { title: 'Annual leave', data: ['| **Account** | **Until** | **Days** |\n|:--|:-:|--:|\n| 2026 | 12-31 | 8.5 |'] },
  { title: '无剩余额度', data: ['Sick leave, parental leave'] },
];

function InfoModals() {
  const [style, setStyle] = useState<'text' | 'table'>('text');
  const [isVisible, setVisible] = useState(false);
  // Sets the style together with the visibility, and React batches the two updates of a press into
  // one render, so the dialog does not open in the previous style first. Closing leaves the style
  // as it was.
  function show(wanted: typeof style) {
    setStyle(wanted);
    setVisible(true);
  }
  return (
    <Specimen title="Information dialog">
      <Button title="Tables" look="card" onPress={() => show('table')} />
      <Button title="Plain texts" look="card" onPress={() => show('text')} />
      <PopInfoModal isVisible={isVisible} onClose={() => setVisible(false)} info={allowances} infoStyle={style} />
    </Specimen>
  );
}

export default function Modules() {
  // Read from the theme hook, so it has to be inside the component and follows a change of theme.
  const tintColor = useTheme().action.positive.primary;
  // The first budget line borrows its infoLayout from a card computed for a line with nothing but
  // a project, which saves writing a layout by hand.
  return (
    <>
      <Specimen title="Calendar line with a badge; without times">
        <CustomLineContent
          {...cardOf('calendar_duration', overtime, { engineResultCount: 2 })}
          onPressDelete={onPressDelete}
        />
        <CustomLineContent {...cardOf('calendar_duration', {})} />
      </Specimen>
      <Specimen title="Time line; one date; configured theme and layout; invalid">
        <CustomLineContent {...cardOf('time_leave', { line_date: '2026-05-31', duration_hour: 4 })} />
        <CustomLineContent {...cardOf('default', { start_datetime: START })} />
        <CustomLineContent {...cardOf('default', visit, { block: configured })} />
        <CustomLineContent
          {...cardOf('default', { project: '' }, { validFlag: false })}
          onPressDelete={onPressDelete}
        />
      </Specimen>
      <Specimen title="Budget line: filled; over two years with a large amount; empty and invalid">
        <BaseBudgetLineContent
          validFlag
          period={{ period_name: '2026 Q2', start_date: '2026-04-01', end_date: '2026-06-30' }}
          ratio={{ title: 'Ratio', display: '25' }}
          amount={{ title: 'Amount', currency: 'CNY', display: '800.00' }}
          infoLayout={cardOf('time_leave', { project: visit.project }).infoLayout}
          onPressDelete={onPressDelete}
        />
        <BaseBudgetLineContent
          validFlag
          period={{ period_name: '2026 财年', start_date: '2026-04-01', end_date: '2027-03-31' }}
          ratio={{ title: '比例', display: '33.33' }}
          amount={{ title: 'Budget amount', currency: 'JPY', display: '123,456,789.00' }}
        />
        <BaseBudgetLineContent validFlag={false} ratio={{ title: 'Ratio' }} amount={{ title: 'Amount' }} />
      </Specimen>
      <Specimen title="Budget transfer; invalid adjustment">
        <BudgetLineContainer
          validFlag
          tintColor={tintColor}
          adjustmentAmount={-15000}
          dimensionInfo={[
            { title: 'From', columnValueList: dimensions.slice(0, 2) },
            { title: 'To', columnValueList: dimensions, onPressShowBudget },
          ]}
          comments={`Comments: ${LONG}`}
          onPressDelete={onPressDelete}
        />
        <BudgetLineContainer
          validFlag={false}
          tintColor={tintColor}
          dimensionInfo={[{ title: 'Budget' }]}
          onPressDelete={onPressDelete}
        />
      </Specimen>
      <InfoModals />
    </>
  );
}

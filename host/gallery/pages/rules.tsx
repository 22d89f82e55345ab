/*
 * Shows the rule result components, all fed from one list of findings prepared at import. The raw
 * tuples become result objects, are formatted and then get line numbers, in that order. Overlay
 * wires the segments, source chips and list together through a level, an open flag and a chosen
 * source. The headers and the drawer take the same prepared results without that state.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { RuleResult } from '@contract/rules';
import type { RuleResultLevel } from '@/common/enums';
import { getRuleResultsByLevel } from '@/common/rules/levels';
import { withLineNumbers } from '@/common/rules/lineNumbers';
import { formatValRuleResults, getValidActiveSourceKey } from '@/common/rules/sources';
import { generateRuleHeaderSummary } from '@/common/rules/summary';
import { surface } from '@/components/UIComponent/foundation';
import { RuleResultDetailView } from '@/components/UIComponent/rules/RuleResultDetailView';
import { RuleResultDragView } from '@/components/UIComponent/rules/RuleResultDragView';
import { RuleResultBaseHeader, RuleResultSegmentedControl } from '@/components/UIComponent/rules/RuleResultHeaders';
import { RuleSourcePicker } from '@/components/UIComponent/rules/RuleSourcePicker';
import { _HandleError_ } from '@/services/alerts';
import { Specimen } from '../Specimen';

const FINDINGS: [source: string, line: number | null, level: number, message: string][] = [
  ['EXP', null, 1, 'The claim is submitted more than 60 days after the end of the trip that it belongs to.'],
  ['EXPL', 11, 1, 'The hotel costs more than the standard of the city.'],
  ['EXPL', 11, 1, '发票抬头与公司名称不一致。'],
  ['EXPL', 12, 1, 'The taxi ride falls on a weekend.'],
  ['NEXPTL', 3, 1, 'The day is a public holiday.'],
  ['EXP', null, 99, 'The budget of the department is used up.'],
  ['EXPL', 12, 99, 'This receipt has been claimed before.'],
];

/**
 * The array index becomes rule_id, so ids run from 0 to 6 and stay unique even where source, line
 * and level are the same.
 */
const found = FINDINGS.map(([source, source_id, exception_level, exception_message], rule_id): RuleResult => ({
  rule_id,
  source,
  source_id,
  exception_level,
  exception_message,
}));
/**
 * The line ids here are what source_id refers to: 11 and 12 are the first and second claim lines,
 * and 3 is the one time line.
 */
const results = withLineNumbers(formatValRuleResults(found, [], [], []), {
  claim_line: [{ line_id: 11 }, { line_id: 12 }],
  time_line: [{ line_id: 3 }],
});

function Overlay() {
  const [level, setLevel] = useState<RuleResultLevel>('exception');
  const [isOpen, setOpen] = useState(true);
  // Undefined until a chip is pressed, and kept when the level changes.
  const [source, setSource] = useState<string>();
  const shown = getRuleResultsByLevel(results, level);
  // Worked out on each render instead of being reset, because a source picked under one level may
  // have no results under the other. The chips and the list both receive this checked key, so they
  // agree on what is active.
  const activeSource = getValidActiveSourceKey(results, level, source);
  // Pressing a level also opens the list, so choosing a segment while it is closed shows its
  // results at once.
  function openLevel(wanted: RuleResultLevel) {
    setLevel(wanted);
    setOpen(true);
  }
  return (
    <Specimen title="Segments, source chips and list">
      <RuleResultSegmentedControl
        {...generateRuleHeaderSummary(results)}
        detailFlag={isOpen}
        activeStatus={level}
        onPressLevel={openLevel}
        onPressDetail={() => setOpen(!isOpen)}
      />
      {isOpen && (
        <>
          <RuleSourcePicker results={shown} level={level} activeSource={activeSource} onChange={setSource} />
          <RuleResultDetailView
            val_rule_result={shown}
            level={level}
            activeSource={activeSource}
            isUserInteractionEnabled
            onPressLine={(result) => _HandleError_(`Line ${result.source_id}`)}
          />
        </>
      )}
    </Specimen>
  );
}

/**
 * Slicing to one result gives the header its single-result form, next to the same header with the
 * full list. The drawer gets the warnings only, inside a box of fixed height that bounds the area
 * it is dragged in.
 */
export default function Rules() {
  return (
    <>
      <Specimen title="Header: one result; several, opened">
        <RuleResultBaseHeader
          {...generateRuleHeaderSummary(results.slice(0, 1))}
          detailFlag={false}
          showArrowHintFlag
        />
        <RuleResultBaseHeader {...generateRuleHeaderSummary(results)} detailFlag showArrowHintFlag />
      </Specimen>
      <Overlay />
      <Specimen title="Drawer: drag its header">
        <View style={{ height: 640, backgroundColor: surface.scrim }}>
          <RuleResultDragView val_rule_result={getRuleResultsByLevel(results, 'warning')} />
        </View>
      </Specimen>
    </>
  );
}

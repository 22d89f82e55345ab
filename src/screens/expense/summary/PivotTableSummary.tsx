/*
 * Shows a claim's lines grouped by one column, which the user can change where there is a choice.
 * readPlan works out the possible columns and the one to start with, and that name is kept in
 * asked as the query of the load. summarize runs the engine for it and returns rows together with
 * their dimension, which land in shown. A choice made in the picker comes back through useHandBack
 * and either changes asked or repeats the run.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { asRecords } from '@/common/json';
import {
  hairline,
  ink,
  readable,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { readSlot } from '@/services/document/slots';
import { modifyClaim } from '@/services/engine';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, useNavigator, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { store, useAppSelector, useTheme } from '@/store';
import { pivotSettingOf, readPlan, readRows, type SummaryPlan, type SummaryRow } from './readSummary';

async function summarize(
  { CacheDataFlag, headerId }: ScreenParams<'PivotTableSummary'>,
  plan: SummaryPlan,
  dimension: string,
) {
  // The store is read when the run starts, not subscribed to, so a reload works on the document as
  // it is at that moment.
  const { claim_data_cache } = store.getState().claimHeaderCacheReducer;
  // The cached claim is used only if both the flag and a header id are given; otherwise it is the
  // document in the main slot.
  const document = CacheDataFlag && headerId ? claim_data_cache[headerId] : readSlot('main');
  // The list of edits is empty, so this call is made just for the summary that comes with the
  // engine's answer.
  const { summary } = await modifyClaim(document?.claim, [], { pivotTableSetting: pivotSettingOf(dimension, plan) });
  return { dimension, rows: readRows(summary) };
}

/** The claim's lines, counted and summed up by one of their columns. */
export function PivotTableSummary({ params }: ScreenProps<'PivotTableSummary'>) {
  const navigator = useNavigator();
  const type = useAppSelector(
    (state) => state.claimHeaderReducer.global_exp_header_type.hash[params.headerTypeId ?? 0],
  );
  const plan = readPlan(asRecords(type?.summary_columns), params.ApproveFlag);
  // The plan is worked out on each render, but its start counts only on the first. Without a start
  // the load stays disabled.
  const [asked, setAsked] = useState(plan.start ?? '');
  // Rows and dimension change together, so a failed run leaves both as they were.
  const [shown, setShown] = useState<{ dimension: string; rows: SummaryRow[] }>();
  const load = useLoad({
    query: asked,
    enabled: asked !== '',
    load: (dimension) => summarize(params, plan, dimension),
    onLoaded: (summary) => setShown(summary),
  });
  // Once rows are shown, their own dimension is named, not the one asked for, so the heading still
  // fits the rows while a new run is going on or after it fails.
  const dimension = shown?.dimension ?? asked;
  const items = plan.dimensions.map((column) => ({
    title: column.end_user_column_name,
    value: column.application_column_name,
  }));

  useHandBack<'PivotTableSummary'>(({ BasicItemPicker: chosen }) => {
    const name = items.find(({ value }) => value === chosen)?.value;
    // Setting the same name again would change no state and start no run, hence the reload.
    // Suppose rows by A are shown and a run for B failed: choosing B again reloads, while choosing
    // A sets asked back to A.
    return name && (name === asked ? load.reload() : setAsked(name));
  });

  const pickDimension = () =>
    navigator.push('BasicItemPicker', {
      items,
      selected: [dimension],
      title: t('NAVI:Summary'),
      Root: 'PivotTableSummary',
    });

  return (
    <ScreenFrame style={styles.page}>
      {!plan.isApproverDefault && (
        <DimensionRow
          name={items.find(({ value }) => value === dimension)?.title}
          onEdit={items.length > 1 ? pickDimension : undefined}
        />
      )}
      {shown ? (
        <FlatList data={shown.rows} renderItem={({ item }) => <Row {...item} />} />
      ) : (
        asked !== '' && <Loaded load={load} />
      )}
    </ScreenFrame>
  );
}

/**
 * Without onEdit the row only names the dimension; the caller leaves it out when there are fewer
 * than two columns to choose from.
 */
function DimensionRow({ name, onEdit }: { name?: string; onEdit?: () => void }) {
  const { theme } = useTheme();
  return (
    <View style={[styles.row, wrapsWhenLarge()]}>
      <Text style={[styles.title, styles.dimension]}>
        <Text weight="bold">{`${t('Summary.SummaryDimension')}: `}</Text>
        {name}
      </Text>
      {onEdit && (
        <Touchable onPress={onEdit} style={styles.edit}>
          <Text color={readable(theme.primary)}>{t('Summary.EditDimension')}</Text>
        </Touchable>
      )}
    </View>
  );
}

/**
 * A header row opens a group and has a coloured background, so its text colour is worked out
 * against that background; the sums below it are separated by lines.
 */
function Row({ type, title, info }: SummaryRow) {
  const { primary, secondary } = useTheme().theme;
  const isGroup = type === 'header';
  return (
    <View style={[styles.row, isGroup ? { backgroundColor: secondary } : styles.sum]}>
      <Text
        weight={isGroup ? 'bold' : 'regular'}
        color={isGroup ? readable(primary, secondary) : ink.normal}
        style={styles.title}
      >
        {title}
      </Text>
      <Text align="right" color={isGroup ? ink.soft : ink.strong} style={styles.info}>
        {info}
      </Text>
    </View>
  );
}

/**
 * The automatic basis of dimension replaces the zero basis that flex: 1 gives title, so the text's
 * own width counts when the row wraps.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  row: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
  },
  sum: { borderBottomWidth: hairline, borderBottomColor: surface.line },
  title: { flex: 1, paddingVertical: space.sm },
  dimension: { flexBasis: 'auto' },
  info: { paddingVertical: space.sm },
  edit: { minHeight: touchTarget, justifyContent: 'center' },
});

/*
 * Shows the form for a new delegation, or a given one read-only when the route carries
 * ViewOnlyFlag and log_id. The rules read from the store decide which rows there are, and each row
 * gets its value from one record: the entered one or the loaded detail. Pickers change the entered
 * record, through the form or by handing back a user. Saving finishes the form, checks it against
 * the same rules, sends it, and returns to the list with a request to refresh.
 */
import type { AgentLogRecord } from '@contract/api/delegations';
import type { ColumnDefinition } from '@contract/columns';
import { asList, asNumber, asNumbers, isYes, memberOf } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { pickItem } from '@/components/columns/openColumnEditor';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { useRecordForm, type RecordForm } from '@/components/columns/useRecordForm';
import { ClaimCheckboxCell } from '@/components/UIComponent/cells/ClaimCheckboxCell';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { ink } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { getAgentDetail, updateFndAgentNew } from '@/services/api/me';
import { fetchUsers } from '@/services/document/lookups';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, type ScreenProps } from '@/services/navigation';
import { send } from '@/services/sending';
import { store } from '@/store';
import { useStoreState } from '@/store/useStoreState';
import { FormPage } from '../form/FormPage';
import { permissionText } from './delegations';
import { firstStart } from './period';
import { PeriodCell } from './PeriodCell';
import { bodyOf, codesOf, displayOf, faultOf, PERIOD, readColumns, readRules } from './readForm';

type Form = RecordForm<AgentLogRecord>;

const TITLE = { titleColor: ink.strong, titleWeight: 'bold' } as const;

/**
 * Opens the picker that fits the column's type. Users and header types have their own branches
 * because their choices need preparing here; the other types share one set of parameters. The
 * store is read at the moment of the tap, as this runs outside a component and can't use hooks.
 */
function openPicker(form: Form, column: ColumnDefinition): void {
  const { navigator, Root } = form;
  const { column_type: type, end_user_column_name: title, application_column_name } = column;
  const { baseDataReducer, globalConfigReducer } = store.getState();
  if (type === 'user') {
    const selected = asNumbers([form.record.agent_id]);
    // The signed-in user is left out of the choice, so that nobody picks themselves as delegate.
    const ExcludeUsers = asNumbers([baseDataReducer.user_data.user_id]);
    return navigator.push('UserPicker', { edit_type: 'add_agent', path: type, type, title, selected, ExcludeUsers });
  }
  if (type === 'headerType') {
    const { list, hash } = globalConfigReducer.global_header_types;
    // The list gives the order of the ids and the hash their names. An id that the hash lacks
    // still gets an item, with an empty title.
    const items = list.map((value) => ({ value, title: hash[value]?.type ?? '' }));
    return pickItem(form, column, items, { MultiFlag: true });
  }
  const several = {
    title,
    selected: asList(form.valueOf(column)),
    Root,
    EditType: 'document_modify',
    MultiFlag: true,
    InitParams: { application_column_name },
  } as const;
  if (type === 'department') navigator.push('DepartmentPicker', several);
  else navigator.push('AbstractLongWebConfigPicker', { ...several, type, FullDataFlag: true });
}

/** A new delegation, or one that has been given: that can only be read. */
export function MeAddDelegation({ params: { type, ViewOnlyFlag, log_id } }: ScreenProps<'MeAddDelegation'>) {
  const state = useStoreState();
  const rules = readRules(state, type);
  // A new form starts with its start time filled in: the beginning of today when the company uses
  // whole days, otherwise the current second.
  const entered = useRecordForm<AgentLogRecord>('MeAddDelegation', { start_datetime: firstStart(rules) });
  // Without a log_id the load is disabled, so the 0 merely satisfies the parameter's type.
  const detail = useLoad({ enabled: !!log_id, load: () => getAgentDetail(log_id ?? 0), onFailure: ignoreFailure });
  // A loaded detail takes the place of the entered record for every row below. The form's other
  // members still belong to the entered one.
  const form = { ...entered, record: detail.data ?? entered.record };
  const { navigator, record } = form;
  const columns = readColumns(rules);
  const valueOf = (column: ColumnDefinition) => memberOf(record, column.application_column_name);

  // Rows show texts but the record holds codes, so the codes of all columns are gathered into one
  // request for texts.
  useDisplayTexts(columns.flatMap((column) => codesOf(column, valueOf(column))));
  // The user's record tells whether the delegate has resigned.
  useLoad({ query: [record.agent_id], load: fetchUsers });
  // The user picker answers by handing back a user_id. An answer without one leaves the delegate
  // as it was.
  useHandBack<'MeAddDelegation'>(({ user_id }) => user_id && form.change({ agent_id: asNumber(user_id) }));

  async function save() {
    const delegation = form.finish();
    const fault = faultOf(delegation, rules);
    // The first fault ends the save before anything is sent, and the form stays open with what was
    // entered.
    if (fault) return notice({ title: t(fault) });
    const request = () => updateFndAgentNew(bodyOf(delegation, type));
    const { done } = await send(navigator, { busy: t('HUD.Loading'), request });
    // The screen is left only when sending is done. The flag makes the list load again, so that
    // the new delegation appears in it.
    return done && navigator.handBack('MeDelegation', { refreshFlag: true });
  }

  // The order of the tests matters: the period row comes first, as its name is no field of the
  // record and its value would be undefined. Checkboxes come before the text rows because they are
  // drawn from the value itself, also in view-only mode.
  function rowOf(column: ColumnDefinition) {
    const name = column.application_column_name;
    const value = valueOf(column);
    if (name === PERIOD) return <PeriodCell key={name} {...{ form, rules }} disabled={ViewOnlyFlag} />;
    const cell = { column, ...TITLE };
    if (column.column_type === 'checkbox') {
      // The toggle works from the value held at the time of writing, not from the one drawn.
      // Anything that isn't a yes becomes 'Y', so an untouched box is ticked by the first tap.
      const toggle = () => form.write(column, (held) => (isYes(held) ? 'N' : 'Y'));
      return <ClaimCheckboxCell key={name} {...cell} value={isYes(value)} view_only={ViewOnlyFlag} onPress={toggle} />;
    }
    const text = displayOf(state, column, value);
    if (ViewOnlyFlag) return <ClaimViewOnlyInfoCell key={name} {...cell} value={text} />;
    return <ColumnItemPickerCell key={name} {...cell} value={text} onPressItem={() => openPicker(form, column)} />;
  }

  // While a detail is still loading these rows are built from the blank record, which is why a
  // given delegation's page goes inside Loaded below.
  const page = <FormPage>{columns.map(rowOf)}</FormPage>;
  return (
    <ScreenFrame
      title={permissionText(type) || undefined}
      headerRight={!ViewOnlyFlag && <HeaderButton title={t('button.save')} testID="AGENT_save" onPress={save} />}
    >
      {log_id ? <Loaded load={detail}>{page}</Loaded> : page}
    </ScreenFrame>
  );
}

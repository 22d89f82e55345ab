/*
 * Collects a new external person in one record form and hands the id from the server's answer back
 * to the screen named by `Root`. Most columns are typed straight into their cells, while gender,
 * birthday and level open a picker. Bank cards and certificates are edited on screens of their
 * own, whose answers are merged into the same record. Nothing is sent until the save button is
 * pressed, and then the person and both lists go in one request.
 */
import type { ExternalPersonRecord } from '@contract/api/accounts';
import type { ColumnDefinition } from '@contract/columns';
import { formatFiscalDate } from '@/common/dates';
import { joinWords } from '@/common/format';
import { asText, isYes, memberOf } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { ColumnCell } from '@/components/columns/ColumnCell';
import { openPicker, pickItem } from '@/components/columns/openColumnEditor';
import { useRecordForm, type RecordForm } from '@/components/columns/useRecordForm';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { getAllExternalPersonLevel, updateExternalpersons } from '@/services/api/accounts';
import { showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, type ScreenProps } from '@/services/navigation';
import { send } from '@/services/sending';
import { loadMissing } from '@/services/setup/loadMissing';
import { store, useAppSelector } from '@/store';
import { updateExternalPersonLevelAction } from '@/store/actions';
import { fixedColumn } from '@/components/columns/fixedColumn';
import { FormPage } from '../form/FormPage';
import { genderChoices, genderText } from '../form/gender';
import { changesOf, openEntry, PERSON_LISTS } from './entries';
import { PersonCards } from './PersonCards';

/**
 * The order here is the order on the screen. The first item of a pair is the record's field and
 * also the end of its label key. The type alone doesn't make a cell a picker: that depends on
 * whether `picked` below has the name.
 */
const COLUMNS = [
  ['full_name', 'text'],
  ['surname', 'text'],
  ['given_name', 'text'],
  ['email_address', 'email_address'],
  ['mobile', 'mobile'],
  ['gender', 'gender'],
  ['birthday', 'date'],
  ['level_id', 'lov'],
  ['description', 'text'],
] as const;

/**
 * Reads the store at the moment of the call, so a caller can ask again after a load and see the
 * new levels.
 */
const storedLevels = () => store.getState().baseDataReducer.external_person_level;

const loadLevels = () =>
  loadMissing([[storedLevels().list, () => getAllExternalPersonLevel().then(updateExternalPersonLevelAction)]]);

/**
 * The load on opening fails silently, so the levels may still be missing when the cell is pressed.
 * They are then loaded here, with the busy display up.
 */
async function pickLevel(form: RecordForm<ExternalPersonRecord>, column: ColumnDefinition): Promise<void> {
  if (storedLevels().list.length === 0) await withBusy(loadLevels);
  // Read after the wait, because a state taken before the load would still hold the empty list.
  const { list, hash } = storedLevels();
  // Levels that are not enabled, or that the hash doesn't know, give an empty array and so drop
  // out. A level 'L2' named 'Senior' is offered as "L2  ( Senior )".
  const items = list.flatMap((value) => {
    const { level = '', level_name = '', enabled_flag } = hash[value] ?? {};
    return isYes(enabled_flag) ? { value, title: `${level}  ( ${level_name} )` } : [];
  });
  // Tests the stored list and not `items`: without any stored level no picker opens, but if all
  // stored levels are disabled it opens with no items.
  if (list.length > 0) pickItem(form, column, items, { title: t('ExternalPerson.level.title') });
}

/** A new person from outside the company, for the picker that has opened this. The server checks what is entered. */
export function ExternalPerson({ params: { Root, type_id } }: ScreenProps<'ExternalPerson'>) {
  const form = useRecordForm<ExternalPersonRecord>('ExternalPerson', {});
  const { navigator, record } = form;
  const { showActionSheet } = useModal();
  const levels = useAppSelector((state) => state.baseDataReducer.external_person_level);
  useLoad({ load: loadLevels, onFailure: ignoreFailure });
  useHandBack<'ExternalPerson'>((answer) => form.change((person) => changesOf(person, answer)));

  // Keyed by column name. A column found here becomes a picker cell and shows `display` instead of
  // its raw value, so that a level appears by its `level` and not by its id. With no level chosen
  // the lookup uses NaN, finds nothing and shows an empty text.
  const picked: Partial<Record<string, { display: string; pick(column: ColumnDefinition): unknown }>> = {
    gender: {
      display: genderText(record.gender),
      pick: () => showActionSheet(genderChoices((gender) => form.change({ gender }))),
    },
    birthday: { display: formatFiscalDate(record.birthday), pick: (column) => openPicker(form, column) },
    level_id: {
      display: levels.hash[record.level_id ?? NaN]?.level ?? '',
      pick: (column) => showFailureOf(pickLevel(form, column)),
    },
  };

  function press(column: ColumnDefinition) {
    // The form is finished before the picker opens, as it also is before an entry's editor opens
    // and before saving.
    form.finish();
    return picked[column.application_column_name]?.pick(column);
  }

  async function save() {
    // `type_id` comes last, so the one this screen was opened with wins over any in the record.
    const person = { ...form.finish(), type_id };
    const { done, answer } = await send(navigator, {
      busy: t('HUD.Saving'),
      request: () => updateExternalpersons(person),
    });
    // Without success the screen stays open and the entered person is kept in the form.
    if (done) navigator.handBack(Root, { RefreshFlag: true, created_value: answer.data?.data?.id });
  }

  return (
    <ScreenFrame>
      <FormPage>
        {COLUMNS.map(([name, type]) => (
          <ColumnCell
            key={name}
            form={form}
            column={fixedColumn(name, type, `ExternalPerson.columns.${name}`, {
              required_flag: name === 'full_name' ? 'Y' : 'N',
            })}
            kind={picked[name] ? 'picker' : 'text_input'}
            value={memberOf(record, name)}
            display={picked[name]?.display ?? asText(memberOf(record, name))}
            editable
            writesAtOnce
            onPress={press}
          />
        ))}
        <PersonCards form={form} />
      </FormPage>
      <ClaimActionButton
        extraActions={PERSON_LISTS.map((name) => ({
          title: joinWords(t('button.add'), t(`ExternalPerson.columns.${name}`)),
          iconInfo: { source: 'BottomActionAdd' },
          // No index is passed, so the editor starts with a new entry.
          onPress: () => openEntry(form, name),
        }))}
        actions={[{ title: t('button.save'), testID: 'ExternalPerson_save', onPress: save }]}
      />
    </ScreenFrame>
  );
}

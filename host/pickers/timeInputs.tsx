/** Times, periods and months. The client asks for them only when it edits many lines, and then without a value. */
import { say } from '../ui/say';
import { columnTitle, type PickerProps } from './picker';
import { Texts } from './textInputs';

/** A document's days are those of UTC+8. */
const dayStart = (day: string) => Date.parse(`${day}T00:00+08:00`);

export function TimeInput(picker: PickerProps) {
  return (
    <Texts
      picker={picker}
      type="datetime-local"
      fields={[[columnTitle(picker), '']]}
      toValue={([time = '']) => String(Date.parse(time))}
    />
  );
}

export function PeriodInput(picker: PickerProps) {
  return (
    <Texts
      picker={picker}
      type="date"
      fields={[
        [say('From', '开始日期'), ''],
        [say('To', '结束日期'), ''],
      ]}
      toValue={(days) => days.toSorted().map(dayStart).join(',')}
    />
  );
}

export function MonthInput(picker: PickerProps) {
  return <Texts picker={picker} type="month" fields={[[columnTitle(picker), '']]} toValue={([month = '']) => month} />;
}

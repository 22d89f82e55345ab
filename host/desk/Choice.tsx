import { groupBy } from '@/common/lists';

interface Props<Value extends string> {
  label: string;
  value: Value;
  /** The text of each value. */
  options: Record<Value, string>;
  /** The heading under which a value is listed. */
  groupOf?: (value: string) => string;
  /** Takes the whole width of its section. */
  wide?: boolean;
  onChange: (value: Value) => void;
}

export function Choice<Value extends string>({ label, value, options, groupOf, wide, onChange }: Props<Value>) {
  const optionOf = (option: string) => (
    <option key={option} value={option}>
      {options[option as Value]}
    </option>
  );
  const values = Object.keys(options);
  return (
    <label className={wide ? 'wide' : undefined}>
      <span>{label}</span>
      <select aria-label={label} value={value} onChange={(event) => onChange(event.target.value as Value)}>
        {groupOf
          ? [...groupBy(values, groupOf)].map(([heading, members]) => (
              <optgroup key={heading} label={heading}>
                {members.map(optionOf)}
              </optgroup>
            ))
          : values.map(optionOf)}
      </select>
    </label>
  );
}

/** Options that are shown under their own names. */
export const optionsOf = (names: string[]) => Object.fromEntries(names.map((name) => [name, name]));

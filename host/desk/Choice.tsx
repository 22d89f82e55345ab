interface Props<Value extends string> {
  label: string;
  value: Value;
  /** The text of each value. */
  options: Record<Value, string>;
  onChange: (value: Value) => void;
}

export function Choice<Value extends string>({ label, value, options, onChange }: Props<Value>) {
  return (
    <label>
      <span>{label}</span>
      <select aria-label={label} value={value} onChange={(event) => onChange(event.target.value as Value)}>
        {Object.entries<string>(options).map(([option, text]) => (
          <option key={option} value={option}>
            {text}
          </option>
        ))}
      </select>
    </label>
  );
}

/** Options that are shown under their own names. */
export const optionsOf = (names: string[]) => Object.fromEntries(names.map((name) => [name, name]));

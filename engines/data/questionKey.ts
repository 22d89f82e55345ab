function withSortedFields(_name: string, value: unknown): unknown {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)));
}

/** A text that is equal for equal questions, in whatever order their fields were written. */
export function questionKey(question: object): string {
  return JSON.stringify(question, withSortedFields);
}

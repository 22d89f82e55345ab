const NAMED_PLACEHOLDER = /\$\{([^{}]*)\}/g;
const NUMBERED_PLACEHOLDER = /\{(\d+)\}/g;

/** As the first segment of a path, this name stands for the values themselves: "${obj.length}". */
const WHOLE_VALUES = 'obj';

function ownField(holder: unknown, name: string): unknown {
  return typeof holder === 'object' && holder !== null && Object.hasOwn(holder, name)
    ? Reflect.get(holder, name)
    : undefined;
}

function valueAt(values: object, path: string): unknown {
  const segments = path.trim().split('.');
  return (segments[0] === WHOLE_VALUES ? segments.slice(1) : segments).reduce(ownField, values);
}

/**
 * Fills each "${name}" with the value of that name or dotted path; a missing value gives the empty text.
 * Nothing is evaluated, and a value that looks like a placeholder stays as it is.
 */
export function fillTemplate(template: string, values: object): string {
  return template.replace(NAMED_PLACEHOLDER, (_, path: string) => String(valueAt(values, path) ?? ''));
}

/** Fills "{0}", "{1}"… with the value at that position. */
export function fillPositions(template: string, values: readonly (string | number)[]): string {
  return template.replace(NUMBERED_PLACEHOLDER, (_, position: string) => String(values[Number(position)] ?? ''));
}

/** Something the person at the keyboard has to mend. It is shown as its one line, without a stack. */
export class SetupError extends Error {
  override name = 'SetupError';
}

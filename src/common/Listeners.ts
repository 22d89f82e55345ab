/** Those who follow a changing object. `subscribe` is what `useSyncExternalStore` takes. */
export class Listeners {
  private readonly all = new Set<() => void>();

  readonly subscribe = (listener: () => void): (() => void) => {
    this.all.add(listener);
    return () => void this.all.delete(listener);
  };

  readonly notify = (): void => {
    for (const listener of this.all) listener();
  };
}

// What Hermes and React Native provide beyond their own type declarations, as far as the client uses it.

declare function queueMicrotask(task: () => void): void;

declare function btoa(bytes: string): string;

declare class TextEncoder {
  encode(text: string): Uint8Array;
}

declare var performance: {
  now(): number;
  measure(name: string, options: { start: number }): void;
};

/** Only a host that installs it has it: read it from `globalThis`. */
declare var crypto: { getRandomValues?(bytes: Uint8Array): Uint8Array } | undefined;

/** The server's yes and no. A missing flag counts as "not Y". */
export type Flag = 'Y' | 'N';

/** A record id. The server sends numbers; hosts and web pages sometimes hand the same id as text. */
export type Id = number | string;

/** Milliseconds since 1970-01-01 00:00 UTC. */
export type EpochMs = number;

/** A record whose members have not been checked yet. */
export type UnknownRecord = Record<string, unknown>;

/** A member that arrives either as the value itself or as its JSON text. */
export type OrJsonText<T> = T | string;

/** A value that may be absent or cleared. */
export type Maybe<T> = T | null | undefined;

/**
 * What screens take and receive, by screen name. Each file in `params/` adds the screens of its area to these two
 * lists. A screen that is missing from one takes, or receives, nothing.
 */
import type { NavigationPageType } from './names';

/** The parameters that a screen is opened with. */
export interface Takes {}

/** What a screen's children can hand back to it. */
export interface Receives {}

type Received<Name> = Name extends keyof Receives ? Receives[Name] : {};

interface CommonParams<Name extends NavigationPageType> {
  /** Draw as a card over the opener. */
  ModalFlag?: boolean;
  /** How a result travels: as one parameter, so that it overwrites none of the screen's own and is cleared whole. */
  handBack?: HandBack<Name>;
}

export type ScreenParams<Name extends NavigationPageType> = Name extends keyof Takes
  ? Takes[Name] & CommonParams<Name>
  : CommonParams<Name>;

/** The parameters as an argument, which can be left out only when none of them is required. */
export type ParamsArgument<Name extends NavigationPageType> =
  {} extends ScreenParams<Name> ? [params?: ScreenParams<Name>] : [params: ScreenParams<Name>];

/** What can be handed back to that screen. For several names, only what all of them receive. */
export type HandBack<Name extends NavigationPageType> = keyof Received<Name> extends never
  ? undefined
  : Pick<Received<Name>, keyof Received<Name>>;

/** The names of the screens that receive every member of `Result`. */
export type ReceiverName<Result> = {
  [Name in keyof Receives]: keyof Result extends keyof Receives[Name] ? Name : never;
}[keyof Receives];

/** A screen to return to: the topmost of that name, or with a key the very one. Only the navigator adds keys. */
export type ReturnTo<Name extends NavigationPageType = NavigationPageType> = Name | { name: Name; key: string };

/** The type of a `Root` that is handed `Result`. */
export type Receiver<Result> = ReturnTo<ReceiverName<Result>>;

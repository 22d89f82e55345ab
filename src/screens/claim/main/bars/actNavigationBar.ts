/*
 * Runs the navigation bar's two controls, the menu and the back button. The menu takes its entry
 * names from readMenu, looks up their title and action in a table, and hands them to the screen's
 * modal. Both controls wait for running edits through settle where the outcome depends on them. A
 * press of back either dismisses warnings or leaves, but does not do both.
 */
import { oneAtATime } from '@/common/promises';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { t, type TextKey } from '@/i18n';
import { agreesToLoseChanges } from '@/services/alerts';
import { settle } from '@/services/document/editing';
import { mayLoseInput } from '../facts/unsaved';
import { dismissWarnings } from '../rules/actRules';
import { ClaimInitialStatus } from '../screen/enums';
import { goBack } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { copyClaim, mailClaim, printClaim } from './actDocument';
import { readMenu, type MenuEntry } from './readNavigationBar';

/**
 * Typed as a Record over MenuEntry, so a new entry does not compile until it has a title and an
 * action here.
 */
export const MENU: Record<MenuEntry, { title: TextKey; alertFlag: boolean; run(screen: ClaimScreen): unknown }> = {
  report: { title: 'claim.ViewDocumentFile', alertFlag: true, run: printClaim },
  mail: { title: 'claim.MailDocumentToMe', alertFlag: true, run: mailClaim },
  settings: {
    title: 'claim.UserInterfaceSetting',
    alertFlag: false,
    run: ({ navigator, name }) => navigator.push('ClaimSetting', { Root: name }),
  },
  copy: { title: 'claim.CopyDocument', alertFlag: true, run: copyClaim },
};

export async function openMenu(screen: ClaimScreen): Promise<void> {
  // Settling comes first because readMenu looks at the claim's state, which an edit under way
  // could still change.
  await settle();
  const entries = readMenu(screen).map((entry) => MENU[entry]);
  await chooseAmong(
    screen.modal,
    entries.map(({ title, alertFlag, run }) => ({ name: t(title), alertFlag, onPress: () => run(screen) })),
  );
}

/** Closes the warnings if they are up. Otherwise it leaves, and asks first where changes could be lost. */
export const pressBack = oneAtATime(async (screen: ClaimScreen) => {
  if (screen.state.SubmitWarningConfirmFlag) return dismissWarnings(screen);
  // A function rather than a value, because it is asked again after settle. A claim that has not
  // finished loading has nothing to lose and is left without a question.
  const mayHaveChanges = () => screen.state.InitialStatus === ClaimInitialStatus.Completed && mayLoseInput(screen);
  // Only an edit that is under way can still change a "no".
  if (!mayHaveChanges()) await settle();
  // If the first check already said yes, settle was skipped and the user is asked at once. A
  // refusal leaves the screen as it is.
  if (!mayHaveChanges() || (await agreesToLoseChanges())) goBack(screen);
});

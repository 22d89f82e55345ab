/*
 * Checks that one press of back does one thing: the first takes down the open warnings and stays
 * on the claim, and the second leaves it.
 */
import { expect, it } from 'vitest';
import { testScreen } from '../screen/testScreen';
import { pressBack } from './actNavigationBar';

it('closes the warnings first, and leaves with the next press', async () => {
  const screen = testScreen({ claim: { status: 'approved' } });
  screen.setState({ SubmitWarningConfirmFlag: true, valRuleEvent: 'expclosed' });
  await pressBack(screen);
  expect(screen.state).toMatchObject({ SubmitWarningConfirmFlag: false, valRuleEvent: null });
  expect(screen.navigator.goBack).not.toHaveBeenCalled();
  await pressBack(screen);
  expect(screen.navigator.goBack).toHaveBeenCalledOnce();
});

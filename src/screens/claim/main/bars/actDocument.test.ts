/*
 * Checks that `copyClaim` passes on the engine's refusal and leaves claim, state and navigation
 * untouched. The engine is only spied on: its functions run for real, except `copyInitClaim`,
 * which is made to fail.
 */
import { expect, it, vi } from 'vitest';
import { copyInitClaim } from '@/services/engine';
import { testScreen } from '../screen/testScreen';
import { copyClaim } from './actDocument';

vi.mock('@/services/engine', { spy: true });

it('leaves the claim as it was when the engine refuses to copy it', async () => {
  const screen = testScreen({ claim: { header_id: 1, header_type_id: 2, description: 'Toner' } });
  const { claim, state } = screen;
  vi.mocked(copyInitClaim).mockRejectedValue(new Error('No longer offered'));
  await expect(copyClaim(screen)).rejects.toThrow('No longer offered');
  expect(screen.navigator.push).not.toHaveBeenCalled();
  expect([screen.claim, screen.state]).toEqual([claim, state]);
});

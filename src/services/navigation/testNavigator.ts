import { vi } from 'vitest';
import type { Navigator } from './navigator';

/** For tests: the navigator of a focused screen, which only records the ways taken. */
export function testNavigator(ways?: Partial<Navigator>): Navigator {
  return {
    push: vi.fn(),
    navigate: vi.fn(),
    returnTo: vi.fn(),
    handBack: vi.fn(),
    handBackChange: vi.fn(),
    topClaim: () => 'ClaimMain',
    replace: vi.fn(),
    goBack: vi.fn(),
    pop: vi.fn(),
    isFocused: () => true,
    ...ways,
  };
}

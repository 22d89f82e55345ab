import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { own } from './en_US/own';

/** Keys that the code puts together from a code that it is given: no search finds them. */
const PUT_TOGETHER = [
  'RuleResult.EXPAL',
  'RuleResult.NEXPBA',
  'RuleResult.NEXPBT',
  'UserInterface.OrderMain',
  'UserInterface.TallyCraftDesk',
  'workflow.checked',
];

it('has a use for every text that belongs to no topic', () => {
  const code = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((path) => /(?<!\.test)\.tsx?$/.test(path) && !path.startsWith('i18n'))
    .map((path) => readFileSync(join('src', path), 'utf8'))
    .join('\n');
  const unnamed = Object.keys(own).filter((key) => !code.includes(`'${key}'`));
  expect(unnamed.sort()).toEqual(PUT_TOGETHER);
});

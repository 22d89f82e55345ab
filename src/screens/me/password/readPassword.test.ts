import { expect, test } from 'vitest';
import { checkPassword, readPasswordForm } from './readPassword';
import { scoreOf } from './strength';

test.each([
  ['Abcde1!', '-++++'],
  ['Abcde1😀', '++++-'],
  ['ÄÖÜéñ 12！', '+--+-'],
])('%s meets the rules %s', (password, marks) => {
  expect(
    checkPassword(password, 8)
      .map(({ result }) => (result ? '+' : '-'))
      .join(''),
  ).toBe(marks);
});

test('exactly the 32 punctuation marks of ASCII count', () => {
  const characters = Array.from({ length: 256 }, (_, code) => String.fromCharCode(code));
  expect(characters.filter((one) => checkPassword(one, 8)[4]?.result).join('')).toBe(
    '!"#$%&\'()*+,-./:;<=>?@[\\]^_`{|}~',
  );
});

test.each([
  ['', '', '', [], false],
  ['', 'Abcdef1!', 'Abcdef1!', ['old'], false],
  ['x', 'a', '', ['new', 'repeat'], false],
  ['x', 'Abcdef1!', 'Abcdef1!', [], true],
])('with "%s", "%s" and "%s" the faults are in %j', (old, wanted, repeat, faults, maySave) => {
  const form = readPasswordForm({ old, new: wanted, repeat }, 8);
  expect(Object.entries(form.faulty).flatMap(([input, isFaulty]) => (isFaulty ? input : []))).toEqual(faults);
  expect(form.maySave).toBe(maySave);
});

test('a dressed-up common password is not called good', () => {
  for (const common of ['P@ssword1', 'Qwerty123!', 'Abcd1234!@', 'Superman1!', 'Liverpool12#'])
    expect(scoreOf(common)).toBeLessThan(3);
  expect(scoreOf('Tide-lamp-48-Oak')).toBe(4);
});

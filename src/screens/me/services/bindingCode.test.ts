/*
 * Checks the binding code by decoding it and comparing the exact JSON, key order and defaults
 * included.
 */
import { expect, test } from 'vitest';
import { bindingCode } from './bindingCode';

/**
 * `atob` gives one character per byte, so the bytes are collected first and then read as UTF-8;
 * otherwise 陈 would come out as three characters.
 */
const decoded = (code: string) => new TextDecoder().decode(Uint8Array.from(atob(code), (byte) => byte.charCodeAt(0)));

// The first address contains both markers and 'ali' wins. The search minds case, so 'ALI' ends up
// as 'aws'.
test.each([
  ['https://hw.ali.example/', 'ali'],
  ['https://hw.example/', 'hw'],
  ['https://ALI.example/', 'aws'],
])('on %s the code names the server %s, and a name of any script', (root, name) => {
  expect(decoded(bindingCode(root, { user_id: 7, full_name: '陈"😀' }))).toBe(
    `{"serverName":"${name}","companyId":0,"companyName":"","userId":7,"userName":"","userFullName":"陈\\"😀"}`,
  );
});

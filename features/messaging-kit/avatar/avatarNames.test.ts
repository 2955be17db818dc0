/*
 * Checks the initials and address ends that stand in for a group's picture, including names that
 * yield neither.
 */
import { avatarAddressLines, avatarInitial } from './avatarNames';

/**
 * Exactly 40 hex digits; one more, as in the last case below, and it is no address.
 */
const ADDRESS = `0xAbCd${'0'.repeat(32)}9876`;

test.each([
  ['Tea club', 'T'],
  [' éclair', 'É'],
  ['😀 club', '😀'],
  ['0Xabc', '?'],
  [' ', '?'],
])('the initial of "%s" is %s', (name, initial) => {
  expect(avatarInitial(name)).toBe(initial);
});

test.each([
  [[ADDRESS], ['AbCd', '9876']],
  [
    [undefined, '0x12ab…34cd'],
    ['12ab', '34cd'],
  ],
  [
    ['Tea club', '0x12ab...34cd'],
    ['12ab', '34cd'],
  ],
  [[`${ADDRESS}0`, 'Tea club'], undefined],
])('%j is told by %j', (texts, lines) => {
  expect(avatarAddressLines(...texts)).toEqual(lines);
});

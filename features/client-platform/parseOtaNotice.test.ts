/*
 * Spoils one field of a valid push at a time and expects parseOtaNotice to refuse the whole of it.
 */
import { parseOtaNotice } from './parseOtaNotice';

const UPDATE = 'aaaaaaaa-0000-4000-8000-000000000001';
const notice = {
  type: 'zant.ota.update',
  messageCode: 'ota-1',
  updateId: UPDATE,
  runtimeVersion: '2.6.0',
  audience: 'external',
  publishedAt: '2026-02-01T00:00:00Z',
  accountId: 70,
};

test.each([
  { messageCode: 'ota-0' },
  { messageCode: 'ota-123456789012345678901' },
  { updateId: UPDATE.toUpperCase() },
  { runtimeVersion: '1'.repeat(65) },
  { audience: 'everybody' },
  { publishedAt: 'soon' },
  { accountId: '070' },
  { accountId: undefined },
  { type: 'other' },
])('a push with %j is no notice', (changes) => {
  // The unchanged push has to parse, or the null below would prove nothing. The number 70 comes
  // out as '70'.
  expect(parseOtaNotice(notice)).toMatchObject({ accountId: '70' });
  expect(parseOtaNotice({ ...notice, ...changes })).toBeNull();
});

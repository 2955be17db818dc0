/*
 * Checks which governance challenges get as far as the wallet and which are turned down before.
 * One matching challenge is the base, and each refused case changes a single field of it, so a
 * failure points to one rule. The account used here cannot sign, so a native error is the sign
 * that all checks were passed.
 */
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { signGovernanceChallenge } from './signGovernanceChallenge';

beforeAll(resetDatabase);

/**
 * Mixed case, while the challenge carries the same address in lower case: a match needs a
 * comparison that ignores case.
 */
const address = `0x${'Ab'.repeat(20)}`;
const hash = 'a1'.repeat(32);
const challengeId = 'c2'.repeat(32);
/**
 * A changed key keeps its place, since spreading over an existing key does not move it.
 */
const text = (changes: Readonly<Record<string, string>> = {}) =>
  Object.values({
    head: 'Zanthorel IM governance authorization',
    domain: 'Domain: zanthorel.im.governance.v1',
    object: 'Object: g1',
    action: 'Action: group_restore',
    parameters: `Parameters SHA256: ${hash}`,
    note: 'Group: Hikers',
    challenge: `Challenge: ${challengeId}`,
    ...changes,
  }).join('\n');
const challenge = {
  challengeId,
  objectId: 'g1',
  action: 'group_restore',
  parametersHash: hash,
  address: address.toLowerCase(),
  serverNow: '2026-01-01T00:00:00Z',
  expiresAt: '2026-01-01T00:05:00Z',
  message: text(),
};

const sign = (changes: object, namesAddress = false) =>
  signGovernanceChallenge(
    { ...challenge, ...changes },
    { objectId: 'g1', action: 'group_restore', parametersHash: hash, namesAddress },
    {
      accountId: 'none',
      walletId: 'none',
      expectedAddress: address,
      authentication: { kind: 'pin', credential: '1' },
      requireCurrent: () => {},
    },
  );

// The limit is 300,000 ms: five minutes and one millisecond make 300,001 and fail, and an expiry
// equal to serverNow makes 0 and fails, too.
test.each([
  ['is for another group', { objectId: 'g2' }],
  ['is for something else', { action: 'group_close' }],
  ['is for another change', { parametersHash: 'b2'.repeat(32) }],
  ['is for another wallet', { address: `0x${'cd'.repeat(20)}` }],
  ['lasts too long', { expiresAt: '2026-01-01T00:05:00.001Z' }],
  ['has run out', { expiresAt: challenge.serverNow }],
  ['hides what is signed', { message: text({ object: 'Object: g2' }) }],
  ['hides something between', { message: text({ action: 'Action: group_restore\nAmount: 5' }) }],
  ['comes from elsewhere', { message: text({ domain: 'Domain: elsewhere' }) }],
  ['goes on after its end', { message: `${text()}\n` }],
])('nothing is signed for a text that %s', async (_case, changes) => {
  await expect(sign(changes)).rejects.toThrow('IM_GOVERNANCE_VERIFICATION_INVALID');
});

test('a text that says what was wanted goes to the wallet', async () => {
  await expect(sign({})).rejects.toThrow(/^NATIVE_IM_/);
  const named = text({ parameters: `Parameters SHA256: ${hash}\nAddress: ${challenge.address}` });
  await expect(sign({ message: named }, true)).rejects.toThrow(/^NATIVE_IM_/);
  // The same text is refused as soon as an address line is asked for.
  await expect(sign({}, true)).rejects.toThrow('IM_GOVERNANCE_VERIFICATION_INVALID');
});

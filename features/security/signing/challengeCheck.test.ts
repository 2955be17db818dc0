/*
 * Checks which challenges may be signed, for actions and for reviews of recoveries. `issue` plays
 * the service: it builds a matching challenge and lets a test spoil one part of it. The text comes
 * from the same ownershipMessage that the check uses, so these tests cover how the parts are
 * compared, not the wording itself.
 */
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { SecurityActionRequest } from '../records/securityAction';
import {
  type SecuritySigner,
  validateSecurityActionChallenge,
  validateSecurityRecoveryReviewChallenge,
} from './challengeCheck';

const NETWORK = '10.1.2.0/24';
const ADDRESS = `0x${'ab'.repeat(20)}`;
/**
 * Mixed case on purpose: the target must carry it in lower case.
 */
const CUSTODY = `0x${'Cd'.repeat(20)}`;
const SIGNER: SecuritySigner = {
  socialAccountId: '42',
  accountId: '1',
  deviceId: '2',
  sessionId: '3',
  walletAddressId: 9,
  address: ADDRESS,
  authority: { identitySigning: true, environment: 'live' },
};
const REQUEST: SecurityActionRequest = {
  action: 'revoke_device',
  version: 5,
  requestId: 'r1',
  targetDeviceId: 7,
  reason: '',
};
/**
 * What the signer and the request above must lead to: ids as numbers, and no `reason`, because the
 * request's is empty.
 */
const TARGET = {
  protocolVersion: 1,
  environment: 'live',
  domain: 'zanthorel.social.identity.security',
  socialAccountId: 42,
  accountId: 1,
  deviceId: 2,
  sessionId: 3,
  signatureWalletAddress: ADDRESS,
  requestId: 'r1',
  action: 'revoke_device',
  version: 5,
  targetDeviceId: 7,
  network: NETWORK,
};

interface Forgery {
  target?: object;
  targetText?: string;
  expiry?: string;
  ending?: string;
  session?: string;
  until?: number;
}

function issue({ target, targetText, expiry, ending = '', session = '3', until }: Forgery = {}) {
  const expiresAt = new Date(until ?? Date.now() + 60_000).toISOString();
  // JSON.stringify leaves out a key whose value is undefined, so `{ network: undefined }` makes a
  // target with one name fewer.
  const text = targetText ?? JSON.stringify({ ...TARGET, ...target });
  const challengeId = 'c'.repeat(64);
  const message = ownershipMessage(
    OWNERSHIP_TITLES.social,
    { accountId: '1', deviceId: '2', sessionId: session, addressId: '9', address: ADDRESS },
    { operation: 'social-security', target: text, expiresAt: expiry ?? expiresAt, challengeId },
  );
  // Gives 0xABAB…, with a small x, to show that the case of the challenge's address does not
  // matter.
  const address = ADDRESS.toUpperCase().replace('X', 'x');
  const known = { challengeId, expiresAt, walletAddressId: 9, address, target: text };
  return { accepted: false, message: message + ending, ...known } as const;
}

/**
 * Passing undefined would bring back the default network, so an unknown one has to be given as ''.
 */
const check = (forgery?: Forgery, network: string | undefined = NETWORK) =>
  validateSecurityActionChallenge(issue(forgery), SIGNER, REQUEST, network);

test('a text that names this very action is signed, however it writes its end', () => {
  const until = Math.ceil(Date.now() / 1000) * 1000 + 60_000;
  // The same moment written in another zone: 04:00 with Z becomes 12:00 with +08:00.
  const expiry = new Date(until + 8 * 3_600_000).toISOString().replace('Z', '+08:00');
  expect(() => check()).not.toThrow();
  expect(() => check({ until, expiry })).not.toThrow();
});

// Each case departs from a good challenge in one respect. Where the target is changed, the message
// is built around the changed target, so the two still agree and the fault must be found in the
// content.
test.each<[string, Forgery]>([
  ['for another device', { target: { targetDeviceId: 8 } }],
  ['with an id in another type', { target: { socialAccountId: '42' } }],
  ['with one thing more', { target: { amount: 1 } }],
  ['with an empty reason', { target: { reason: '' } }],
  ['with one thing less', { target: { network: undefined } }],
  ['from another network', { target: { network: '10.9.9.0/24' } }],
  ['without a target', { targetText: '"all"' }],
  ['with lines in its target', { targetText: JSON.stringify(TARGET, null, 1) }],
  ['with another end', { expiry: '2099-01-01T00:00:00Z' }],
  ['that has ended', { until: Date.now() - 1 }],
  ['with one more line', { ending: '\n' }],
  ['for another session', { session: '4' }],
])('a text %s is not signed', (_, forgery) => {
  expect(() => check(forgery)).toThrow('ACCOUNT_SECURITY_CHALLENGE_MISMATCH');
});

test('nothing is signed while the network is unknown', () => {
  // The target says '' too, so both sides would be equal; the check of the network's form is what
  // stops it.
  expect(() => check({ target: { network: '' } }, '')).toThrow('CHALLENGE_MISMATCH');
});

test("the social wallet signs under its own name, and only for others' recoveries", () => {
  const authority = { environment: 'live', custodyAddress: CUSTODY };
  const word = { requestId: 'r1', approve: false, reason: 'No', evidenceRef: 'call' };
  const target = {
    protocolVersion: 1,
    environment: 'live',
    domain: 'zanthorel.social.security',
    custodyAddress: CUSTODY.toLowerCase(),
    action: 'review_recovery',
    reviewerSocialAccountId: 42,
    reviewerDeviceId: 2,
    reviewerSessionId: 3,
    version: 5,
    ...word,
  };
  // The account id goes into the target and the request alike, so 42 fails for being the signer's
  // own account, not for a difference. `changes` touch the target alone.
  const review = (targetSocialAccountId: number, changes = {}) => {
    const targetText = JSON.stringify({ ...target, targetSocialAccountId, ...changes });
    const request = { ...word, targetSocialAccountId };
    const signer = { ...SIGNER, authority };
    validateSecurityRecoveryReviewChallenge(issue({ targetText }), signer, request, 5);
  };
  expect(() => review(43)).not.toThrow();
  expect(() => review(42)).toThrow('CHALLENGE_MISMATCH');
  expect(() => review(43, { approve: true })).toThrow('CHALLENGE_MISMATCH');
  expect(() => review(43, { custodyAddress: CUSTODY })).toThrow('CHALLENGE_MISMATCH');
});

import '@/tools/standin/startStandinForApp';
import { EMAIL_CODE } from '@/tools/standin/emailCode';
import type { Standin } from '@/tools/standin/startStandin';
import { startStandinForApp } from '@/tools/standin/startStandinForApp';
import {
  getImEmailStatus,
  normalizeImEmail,
  requestImEmailCode,
  verifyImEmailCode,
} from './emailIdentity';
import { emailIdentityErrorKey } from './emailIdentityErrorKey';
import { createImIdentityScope, type ImIdentityScope } from './identity';

const PATH = '/wallet-app/v1/im/identity/email';
/**
 * The leading space and the capitals are there to be normalised; the sent body below has neither.
 */
const request = { email: ' Neo@Example.com', locale: 'zh-Hant' };

let standin: Standin;
let scope: ImIdentityScope;
beforeAll(async () => {
  standin = await startStandinForApp();
  scope = await createImIdentityScope();
});
afterAll(() => standin.close());
afterEach(() => standin.faults.clear());

test('the code from the mail brings a lost identity back', async () => {
  const { people, recovery } = standin.messaging;
  const lost = people.add('Neo');
  expect(await getImEmailStatus(scope)).toMatchObject({ connected: false, bound: false });
  // The rejection is turned into its message key, so the test compares what the user would be
  // told.
  const unknown = requestImEmailCode(request, scope).catch(emailIdentityErrorKey);
  expect(await unknown).toBe('social.emailRecoveryUnavailable');

  // Only now does the service know the address, so the same request that failed above succeeds.
  recovery.bind('neo@example.com', lost);
  const { challengeId } = await requestImEmailCode(request, scope);
  // The chosen language travels as preferredLocale, while locale carries zh-CN for it.
  expect(JSON.parse(standin.requests.at(-1)?.body ?? '')).toEqual({
    operation: 'recover',
    email: 'neo@example.com',
    locale: 'zh-CN',
    preferredLocale: 'zh-Hant',
  });
  // A wrong code doesn't use up the challenge: the same challengeId is accepted with the right
  // code next.
  const wrong = verifyImEmailCode(challengeId, '000000', scope).catch(emailIdentityErrorKey);
  expect(await wrong).toBe('social.emailCodeInvalid');
  const identity = await verifyImEmailCode(challengeId, EMAIL_CODE, scope);
  expect(identity.socialUid).toBe(lost.socialUid);
  expect(await getImEmailStatus(scope)).toMatchObject({ bound: true, email: 'neo@example.com' });
});

const nobody = { enabled: true, connected: false, bound: false };
const bound = { enabled: true, connected: true, bound: true, socialUid: 'ZP1', email: 'a@b.c' };

// In turn: bound but not connected, recovery allowed with nothing bound, recovery allowed though
// already connected, bound to an empty address, and bound without a socialUid.
test.each([
  { ...nobody, bound: true, email: 'a@b.c' },
  { ...nobody, recoveryAllowed: true },
  { ...bound, recoveryAllowed: true },
  { ...bound, email: '' },
  { ...bound, socialUid: undefined },
])('a status that contradicts itself is refused: %j', async (data) => {
  // The fault answers with status 200 and success, so it is the content that gets refused.
  standin.faults.add({ path: PATH, status: 200, body: { success: true, data } });
  await expect(getImEmailStatus(scope)).rejects.toThrow('IM_EMAIL_INVALID_RESPONSE');
});

// A 404 gives null instead of an error, unlike the malformed answers above.
test('a service without e-mail identities has no status', async () => {
  standin.faults.add({ path: PATH, status: 404 });
  expect(await getImEmailStatus(scope)).toBeNull();
});

// The first three lack a dot in the domain, contain a space or have two @ signs; the last is well
// formed but 255 characters long.
test.each(['a@b', 'a b@c.d', 'a@b@c.d', `${'a'.repeat(251)}@b.c`])('%s is no address', (text) => {
  expect(() => normalizeImEmail(text)).toThrow('IM_EMAIL_INVALID_EMAIL');
});

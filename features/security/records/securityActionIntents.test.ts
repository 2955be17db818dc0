import { resetSecureStore, secureStore } from '@/platform/secure-store/secureStore.node';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import type { SecurityActionRequest } from './securityAction';
import {
  clearPreparedSecurityActionIntent,
  clearSecurityActionIntent,
  markSecurityActionIntentSubmitted,
  readSecurityActionIntents,
  saveSecurityActionIntent,
} from './securityActionIntents';

const OWNER = 'me';
const KEY = `account_security_intent_v1_${sha256Hex(OWNER)}`;
const revoke = (requestId: string, changes: Partial<SecurityActionRequest> = {}) =>
  ({ action: 'revoke_device', version: 1, requestId, targetDeviceId: 7, ...changes }) as const;

beforeEach(resetSecureStore);

test('of one thing to do only one request is open, whatever comes at the same moment', async () => {
  const results = await Promise.allSettled([
    saveSecurityActionIntent(OWNER, revoke('a')),
    saveSecurityActionIntent(OWNER, revoke('b')),
    saveSecurityActionIntent(OWNER, revoke('c', { targetDeviceId: 8 })),
    saveSecurityActionIntent(OWNER, revoke('a', { version: 2 })),
    saveSecurityActionIntent('somebody else', revoke('d')),
  ]);
  expect(results.map(({ status }) => status === 'fulfilled')).toEqual([
    true,
    false,
    true,
    true,
    true,
  ]);
  expect(await readSecurityActionIntents(OWNER)).toEqual([
    { request: revoke('a', { version: 2 }), submitted: false },
    { request: revoke('c', { targetDeviceId: 8 }), submitted: false },
  ]);
});

test('what may have been sent is kept until it is confirmed', async () => {
  await saveSecurityActionIntent(OWNER, revoke('a'));
  await markSecurityActionIntentSubmitted(OWNER, 'a');
  expect(await clearPreparedSecurityActionIntent(OWNER, 'a')).toBe(false);
  await clearSecurityActionIntent(OWNER, 'a');
  expect(await secureStore.get(KEY)).toBeNull();
  await expect(markSecurityActionIntentSubmitted(OWNER, 'a')).rejects.toThrow('PENDING_ACTION');
});

test('a full disk bars no action, and leaves none open that is confirmed', async () => {
  const full = new Error('Could not delete the item from SecureStore');
  const { remove } = secureStore;
  const spies = [
    jest.spyOn(secureStore, 'set').mockRejectedValue(full),
    // The running app has forgotten the item all the same.
    jest.spyOn(secureStore, 'remove').mockImplementation(async (key) => {
      await remove(key);
      throw full;
    }),
  ];
  await saveSecurityActionIntent(OWNER, revoke('a'));
  await markSecurityActionIntentSubmitted(OWNER, 'a');
  await clearSecurityActionIntent(OWNER, 'a');
  expect(await readSecurityActionIntents(OWNER)).toEqual([]);
  for (const spy of spies) spy.mockRestore();
});

test('the single action of older releases counts as sent, and is stored in the new form', async () => {
  await secureStore.set(KEY, JSON.stringify(revoke('old')));
  expect(await clearPreparedSecurityActionIntent(OWNER, 'old')).toBe(false);
  await saveSecurityActionIntent(OWNER, revoke('new', { targetDeviceId: 8 }));
  expect(JSON.parse((await secureStore.get(KEY)) ?? '')).toMatchObject({
    schemaVersion: 2,
    intents: [{ request: revoke('old'), submitted: true }, { submitted: false }],
  });
});

test.each(['{', '[]', '{"schemaVersion":2}', '{"action":"rob","version":1,"requestId":"a"}'])(
  'an unreadable record %s stays as it is, and nothing new is begun',
  async (text) => {
    await secureStore.set(KEY, text);
    await expect(saveSecurityActionIntent(OWNER, revoke('a'))).rejects.toThrow();
    expect(await secureStore.get(KEY)).toBe(text);
  },
);

/*
 * Runs getImSession against a fake backend whose bootstrap answer stays the same while each test
 * sets the lease answer. A lease that fails or names another provider still gives a payload with
 * the reason beside it, whereas a lease for another user rejects the whole call.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { getImSession } from './bootstrap';

const backend = startBackend();
const grant = {
  provider: 'wukongim',
  userId: 'u1',
  token: 'lease',
  websocketUrl: 'wss://a.example',
};
const answerGrant = (answer: () => Response) =>
  backend.on('/wallet-app/v2/im/transport/session', answer);

beforeAll(async () => {
  await ensureWalletCoreSessionScope();
  // The group without an id is dropped, and 'yes' is no boolean, so isAdmin comes out undefined
  // instead of truthy.
  backend.on('/wallet-app/v2/im/bootstrap', () =>
    success({ userId: 'u1', groups: [{ id: 'g1' }, {}], permissions: { isAdmin: 'yes' } }),
  );
});

test.each([
  ['no lease', () => refusal(503, 'Down', 503), 'Down'],
  [
    'a lease for another network',
    () => success({ ...grant, provider: 'other' }),
    'IM_TRANSPORT_PROVIDER_INVALID',
  ],
])('with %s the chats can still be shown', async (_case, answer, message) => {
  answerGrant(answer);
  const { payload, transportError } = await getImSession();
  expect(payload).toMatchObject({ userId: 'u1', groups: [{ id: 'g1' }], token: '' });
  expect(payload.permissions.isAdmin).toBeUndefined();
  expect(transportError).toMatchObject({ message });
});

test("another user's lease is refused", async () => {
  answerGrant(() => success({ ...grant, userId: 'u2' }));
  await expect(getImSession()).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
});

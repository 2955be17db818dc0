/*
 * Runs the app's wallet client against a server started here, sending its requests there with path
 * and query kept. Both tests share that server and what it has stored, and the faults they add
 * spoil one request each.
 */
import { listWallets, registerWallet } from '@/api/wallet-core/walletRegistry';
import { setHttpHandler } from '@/platform/http/http.node';
import { type Standin, startStandin } from './startStandin';

let standin: Standin;
beforeAll(async () => {
  standin = await startStandin(0);
  setHttpHandler((url, init) => {
    const { pathname, search } = new URL(url);
    return fetch(standin.origin + pathname + search, init);
  });
});
afterAll(() => standin.close());

test("the app's own client signs in, and again after its login expired", async () => {
  const address = '0xa1A1a1a1A1A1A1A1A1a1a1a1a1a1A1A1a1A1a1a1';
  const wallet = await registerWallet({ name: 'Mine', source: 'created', address });
  // Added after the registration, so it strikes the listing that follows.
  standin.faults.add({
    path: '/wallet-app/v1/wallets',
    status: 401,
    body: { success: false, error: { code: 50000, message: 'Login expired' } },
    times: 1,
  });
  expect(await listWallets()).toEqual([wallet]);
  const paths = standin.requests.map((request) => request.path.replace('/wallet-app/v1', ''));
  // The first '/wallets' registers, the second meets the 401, and the third repeats the listing
  // after the refresh.
  expect(paths).toEqual([
    '/auth/challenge',
    '/auth/session',
    '/wallets',
    '/wallets',
    '/auth/refresh',
    '/wallets',
  ]);
});

test('an answer can get lost after the server has acted', async () => {
  const address = `0x${'b2'.repeat(20)}`;
  const path = '/wallet-app/v1/wallets';
  standin.faults.add({ path, method: 'POST', asking: address, loseAnswer: true, times: 1 });
  const registration = registerWallet({ name: 'Second', source: 'imported', address });
  await expect(registration).rejects.toThrow('Network request failed');
  // The client saw a failure, yet the wallet is stored, last in the list behind the one from the
  // first test.
  expect((await listWallets()).at(-1)?.addresses).toMatchObject([{ address }]);
});

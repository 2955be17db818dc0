import '@/tools/standin/startStandinForApp';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { connectRealtimeTo } from '@/platform/realtime/realtime.node';
import { firstNativeImState } from './firstNativeImState';
import { startIdentityWorld, until } from './identity/testing/identityWorld';
import { createNativeImWalletIdentity } from './identity/walletIdentity';
import { createNativeImStore } from './nativeImStore';
import { createNativeImRuntime } from './runtime';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
beforeAll(async () => {
  world = await startIdentityWorld();
});
afterAll(() => world.standin.close());

function startMessaging() {
  const store = createNativeImStore(firstNativeImState());
  const runtime = createNativeImRuntime(store, jest.fn());
  const identity = createNativeImWalletIdentity();
  identity.select({ ...world.first, connectDevice: true });
  const follow = () => {
    const { state, retry } = identity;
    const { status } = state.getState();
    runtime.follow({ ...state.getState(), retry }, { walletIdentityStatus: status });
  };
  const ends = [identity.state.subscribe(follow), runtime.start(), identity.start()];
  follow();
  return { store, runtime, identity, end: () => { for (const end of ends) end(); } };
}

test('chain', async () => {
  const messaging = startMessaging();
  const seen: string[] = [];
  messaging.store.subscribe(() => {
    const { connection, walletIdentityStatus, error } = messaging.store.getSnapshot();
    const line = [walletIdentityStatus, connection, error].join(' ');
    if (seen.at(-1) !== line) seen.push(line);
  });
  await Promise.race([until(() => messaging.store.getSnapshot().connection === 'connected'), new Promise((r) => setTimeout(r, 3000))]);
  console.log(seen, messaging.identity.state.getState());
  messaging.end();
}, 20000);

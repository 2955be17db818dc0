import '@/tools/standin/startStandinForApp';
import { reverifyWalletCoreSessionWithDevice } from '@/api/wallet-core/sessionRecovery';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';
import { connectRealtimeTo } from '@/platform/realtime/realtime.node';
import { PIN, startIdentityWorld } from '@/tools/standin/messaging/testing/startIdentityWorld';
import { nodeFetch } from '@/tools/standin/nodeFetch';
import { APP_ORIGIN } from '@/tools/standin/settingsForApp';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { firstNativeImState } from './firstNativeImState';
import { createNativeImWalletIdentity } from './identity/walletIdentity';
import { messagingErrorText } from './messagingErrorText';
import type { NativeImState } from './nativeImState';
import { createNativeImStore } from './nativeImStore';
import { regainMessages } from './regainMessages';
import { createNativeImRuntime } from './runtime';

// Three times the longest single wait, so that a wait that gives up can still tell what state it
// was stuck in before Jest ends the test.
jest.setTimeout(30_000);

const LONGEST_WAIT_MS = 10_000;

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
let messaging: Awaited<ReturnType<typeof startMessaging>>;
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
  world = await startIdentityWorld();
});
afterAll(() => world.standin.close());
beforeEach(async () => {
  // Faults and network are reset before the start, as the new session begins its requests at once
  // and would meet what the last test left behind.
  world.standin.faults.clear();
  setNetwork(true);
  messaging = await startMessaging();
});
afterEach(() => messaging.end());

const setNetwork = (isThere: boolean) => {
  const { origin, messaging } = world.standin;
  connectRealtimeTo(isThere ? origin : 'http://127.0.0.1:9');
  setHttpHandler((url, init) => {
    if (!isThere) throw new TypeError('Network request failed');
    return nodeFetch(url.replace(APP_ORIGIN, origin), init);
  });
  if (!isThere) messaging.realtime.close();
};

/** All of messaging for the first wallet, as the app runs it. */
async function startMessaging() {
  const store = createNativeImStore(firstNativeImState());
  const runtime = createNativeImRuntime(store, jest.fn());
  const identity = createNativeImWalletIdentity();
  identity.select({ ...world.first, connectDevice: true });
  const follow = () => {
    const state = identity.state.getState();
    runtime.follow({ ...state, retry: identity.retry }, { walletIdentityStatus: state.status });
  };
  // The entries run from left to right: the subscription and the runtime are in place before the
  // identity starts, so no state that it produces is missed.
  const ends = [identity.state.subscribe(follow), runtime.start(), identity.start()];
  follow();

  // Looks every 5 ms and gives up after 10 seconds with the status, connection and error of that
  // moment. The condition may ignore the snapshot and look elsewhere, as those on `identity` and
  // `httpRequests` do.
  const shows = async (isTrue: (state: NativeImState) => unknown) => {
    const deadline = Date.now() + LONGEST_WAIT_MS;
    while (!isTrue(store.getSnapshot())) {
      const { connection, error, walletIdentityStatus } = store.getSnapshot();
      if (Date.now() > deadline) {
        throw new Error(`Still ${walletIdentityStatus}, ${connection}, ${error}`);
      }
      await new Promise((resolve) => setTimeout(resolve, 5));
    }
  };
  const showsConnection = (wanted: string) => shows(({ connection }) => connection === wanted);
  return {
    identity,
    refresh: store.getSnapshot().refresh,
    read: store.getSnapshot,
    shows,
    showsConnection,
    /** Until the list of chats tells of it. */
    showsMessage: (text: string) =>
      shows(({ conversations }) => conversations.some(({ latest }) => latest?.text === text)),
    end: () => {
      for (const end of ends) end();
    },
  };
}

/**
 * The PIN is entered only if the identity asks for proof. The world outlives a single test, so the
 * wallet may have been proven before.
 */
async function connect() {
  const { identity, shows, showsConnection } = messaging;
  await shows(({ walletIdentityStatus }) => walletIdentityStatus !== 'resolving');
  if (identity.state.getState().status === 'ownership-required') {
    identity.requestVerification();
    await shows(() => identity.state.getState().credentialModalOpen);
    await identity.submitCredential(PIN);
  }
  await showsConnection('connected');
}

/**
 * Passes through `background` so that `active` is a change and not a repeat of the status that
 * already holds.
 */
const comeBack = () => {
  setAppStatus('background');
  setAppStatus('active');
};

test('whoever proves the wallet is connected, and hears of the next message', async () => {
  await connect();
  world.standin.messaging.friend.write('Hello');
  await messaging.showsMessage('Hello');
});

test('a start takes the chats with retired users off the service once, however often it connects', async () => {
  await connect();
  const purges = () =>
    httpRequests.filter(({ init }) => String(init.body).includes('clearHistory'));
  await messaging.shows(() => purges().length > 0);
  // Whatever number the first connection sent is the measure; the second connection must add
  // nothing to it.
  const { length } = purges();
  world.standin.messaging.realtime.kick();
  await messaging.showsConnection('error');
  await messaging.refresh();
  await messaging.showsConnection('connected');
  expect(purges()).toHaveLength(length);
});

test('after an outage with a refresh in it, the missed message and the next one are there', async () => {
  await connect();
  setNetwork(false);
  // Without this wait the refresh could still find the session connected, and would not fall into
  // the outage.
  await messaging.shows(({ connection }) => connection !== 'connected');
  // The session that this starts fails before it gets far.
  await messaging.refresh();
  await messaging.showsConnection('error');
  world.standin.messaging.friend.write('Missed');
  setNetwork(true);
  await messaging.showsConnection('connected');
  await messaging.showsMessage('Missed');
  world.standin.messaging.friend.write('Next');
  await messaging.showsMessage('Next');
});

test.each(['/im/bootstrap', '/im/transport/session', '/im/transport/conversations/list'])(
  'a start that fails at %s is made up for when the user comes back',
  async (step) => {
    // One 503 at the named step makes the first try fail and lets the next through. These cases
    // never enter the PIN, so they need an identity that gets ready without it.
    world.standin.faults.add({ path: `/wallet-app/v2${step}`, status: 503, times: 1 });
    await messaging.showsConnection('error');
    comeBack();
    await messaging.showsConnection('connected');
    const text = `After ${step}`;
    world.standin.messaging.friend.write(text);
    await messaging.showsMessage(text);
  },
);

test('started without network, it finds out who the user is once there is one', async () => {
  // Ends the session that `beforeEach` started with network. The next one takes its place in
  // `messaging`, so `afterEach` ends that one.
  messaging.end();
  setNetwork(false);
  messaging = await startMessaging();
  await messaging.showsConnection('error');
  setNetwork(true);
  comeBack();
  await messaging.showsConnection('connected');
});

test('a login on another phone is undone by the user alone', async () => {
  await connect();
  world.standin.messaging.realtime.kick();
  await messaging.showsConnection('error');
  // From here neither coming to the front nor a background refresh may take the login back. A
  // plain refresh does, and so does `regainMessages` further down.
  expect(messaging.read().error).toBe('social.messageSignedInElsewhere');
  comeBack();
  await messaging.refresh({ background: true });
  expect(messaging.read().connection).toBe('error');
  await messaging.refresh();
  await messaging.showsConnection('connected');

  world.standin.messaging.realtime.kick();
  await messaging.showsConnection('error');
  regainMessages();
  await messaging.showsConnection('connected');
});

test('a phone that was shut out is sent to the security centre, and is back after it', async () => {
  await connect();
  const refusal = { success: false, error: { code: 50001, message: 'Device disabled' } };
  // Has no `times`, unlike the fault above, so wallet requests go on being refused until the
  // faults are cleared.
  world.standin.faults.add({ path: '/wallet-app/*', status: 403, body: refusal });
  await messaging.refresh();
  await messaging.shows(({ walletIdentityStatus }) => walletIdentityStatus === 'error');
  expect(messagingErrorText(messaging.read().error, 'social.retry')).toMatch(/Account Security/);
  world.standin.faults.clear();
  // No refresh follows: the renewed proof alone must bring the session back.
  await reverifyWalletCoreSessionWithDevice();
  await messaging.showsConnection('connected');
});

/*
 * Interrupts the revocation of a device at each of its counted waits in turn, by a change of
 * account, a lock or a freeze, and checks what is left behind. `startWorld` builds a centre on
 * ports that live in memory and count their waits, and `runWith` plays one round with the event at
 * a given wait. The test raises that number until a round ends without reaching it, so no list of
 * moments has to be kept. Each round starts with a reset secure store.
 */
import { createStore } from 'zustand/vanilla';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import type { AccountSecurityApi } from '../records/accountSecurityApi';
import type { SecurityActionRequest } from '../records/securityAction';
import * as intents from '../records/securityActionIntents';
import type { SecurityOverview } from '../records/securityOverview';
import { createAccountSecurity } from './createAccountSecurity';
import { FIRST_ACCOUNT_SECURITY } from './firstAccountSecurity';
import type { SecurityPorts } from './securityCore';
import type { SecuritySurroundings } from './securitySurroundings';

const PERMISSIONS = { revoke_device: { allowed: true, reasons: [] } };
const DEVICE = { deviceId: '7', state: 'trusted', current: false };

/** A centre whose every wait is counted; at one of them something happens. */
function startWorld(waitOfEvent: number) {
  // The versions differ so that an overview shows whose it is. `done` holds what the service has
  // carried out, whether or not its answer was accepted.
  const accounts = new Map([
    ['mine', { version: 1, done: [] as SecurityActionRequest[] }],
    ['other', { version: 9, done: [] as SecurityActionRequest[] }],
  ]);
  const surroundings: SecuritySurroundings = {
    identity: { uid: 'mine' },
    session: { accountId: '1', deviceId: '2', sessionId: '3', terminalStatus: null, generation: 1 },
    isLocked: false,
    isActive: true,
    isOffered: true,
  };
  let event: (() => void) | null = null;
  let waits = 0;
  /** Each port waits before and after it acts, as a request does. */
  const wait = async () => {
    await null;
    // The waits of the first refresh don't count, as no event is set yet. Later each wait adds
    // one, so the number is met once and the event happens once.
    if (event) waits += 1;
    if (waits === waitOfEvent) event?.();
  };
  // Each call gives two waits, one on either side of `act`. With the event at 1 the first port
  // called has done nothing yet; at 2 it has acted but not answered.
  const slow = <Functions extends object>(functions: Functions): Functions =>
    Object.fromEntries(
      Object.entries(functions).map(([name, act]) => [
        name,
        async (...input: unknown[]) => {
          await wait();
          const output = await act(...input);
          await wait();
          return output;
        },
      ]),
    ) as Functions;

  const api: SecurityPorts['api'] = ({ userId, requireCurrent }) => {
    const account = accounts.get(userId);
    if (!account) throw new Error('NATIVE_IM_IDENTITY_STALE');
    const describe = () =>
      ({
        socialAccountId: userId,
        version: account.version,
        frozen: account.done.some(({ action }) => action === 'freeze'),
        permissions: { ...PERMISSIONS, freeze: PERMISSIONS.revoke_device },
      }) as unknown as SecurityOverview;
    const find = (requestId: string) => account.done.find((each) => each.requestId === requestId);
    const service = slow({
      overview: async () => describe(),
      devices: async () => ({ items: [DEVICE], nextCursor: '' }),
      request: async (requestId: string) => ({
        requestId,
        accepted: find(requestId) !== undefined,
        overview: describe(),
        acceptedRequest: find(requestId),
      }),
      action: async (request: SecurityActionRequest) => {
        account.done.push(request);
        account.version += 1;
        return describe();
      },
    });
    // The scope is checked on both sides of the request. A stale one sends nothing; one that went
    // stale on the way loses the answer, though the action may already be in `done`.
    const guarded = Object.entries(service).map(([name, ask]) => [
      name,
      async (input: never) => {
        requireCurrent();
        const answer = await ask(input);
        requireCurrent();
        return answer;
      },
    ]);
    return Object.fromEntries(guarded) as AccountSecurityApi;
  };

  let signingRound = 0;
  const ports = {
    // A shallow copy: `identity` and `session` stay the same objects, so unchanged surroundings
    // compare as equal, while a copy taken earlier isn't altered by `change`.
    surroundings: () => ({ ...surroundings }),
    signing: {
      scopeForCurrent: () => {
        // A scope remembers the round it was made in. After `cancel` has raised the round from 0
        // to 1, a scope of round 0 throws.
        const made = signingRound;
        const requireCurrent = () => {
          if (made !== signingRound) throw new Error('SOCIAL_WALLET_SCOPE_CHANGED');
        };
        const userId = surroundings.identity.uid ?? '';
        return { userId, baseUrl: '', walletId: '', accountId: '', address: '', requireCurrent };
      },
      authenticate: slow({ ask: (sign: (by: unknown) => unknown) => sign({ kind: 'pin' }) }).ask,
      cancel: () => {
        signingRound += 1;
      },
    },
    signAction: async ({ request }: { request: SecurityActionRequest }) => request,
    api,
    intents: slow(intents),
  } as unknown as SecurityPorts;
  const store = createStore(() => FIRST_ACCOUNT_SECURITY);
  const security = createAccountSecurity(store, ports);
  security.start();
  security.follow('key');

  return {
    view: store.getState,
    mine: accounts.get('mine'),
    change: (changes: Partial<SecuritySurroundings>) => {
      Object.assign(surroundings, changes);
      security.follow('key');
    },
    /** From now on waits count. */
    expectEvent: (happen: () => void) => {
      event = happen;
    },
    countWaits: () => waits,
  };
}

type World = ReturnType<typeof startWorld>;

const settle = async () => {
  // Each turn lets the waiting promise callbacks run before the next, so chains of many short
  // waits come to their end without a timer.
  for (let turn = 0; turn < 40; turn += 1) await new Promise((resolve) => setImmediate(resolve));
};

/** Revokes a device while something happens at one of the waits; gives false after the last one. */
async function runWith(waitOfEvent: number, happen: (world: World) => void, check: Check) {
  resetSecureStore();
  const world = startWorld(waitOfEvent);
  await settle();
  world.expectEvent(() => happen(world));
  void world.view().performAction({ action: 'revoke_device', targetDeviceId: '7' });
  await settle();
  // The key has to be built as `intentOwner` does it: base URL, user, account, device of the
  // session. It is read from the module itself, not through `slow`, so that this adds no waits.
  const stored = await intents.readSecurityActionIntents(JSON.stringify(['', 'mine', '', '2']));
  check(world, stored);
  return world.countWaits() >= waitOfEvent;
}

type Check = (world: World, stored: intents.SecurityActionIntent[]) => void;

const CASES: [string, (world: World) => void, Check][] = [
  [
    'another account is selected',
    ({ change }) => change({ identity: { uid: 'other' } }),
    ({ view }) =>
      expect(view()).toMatchObject({
        overview: { socialAccountId: 'other', version: 9 },
        pendingActions: [],
        error: null,
      }),
  ],
  [
    'the app is locked',
    ({ change }) => change({ isLocked: true }),
    ({ view }) =>
      expect(view()).toMatchObject({
        overview: null,
        pendingActions: [],
        error: 'accountSecurity.identityUnavailable',
      }),
  ],
  [
    'the account is frozen',
    ({ view }) => void view().performAction({ action: 'freeze' }),
    ({ view }) => expect(view()).toMatchObject({ overview: { frozen: true }, error: null }),
  ],
];

test.each(CASES)(
  'at whatever moment %s, a running action leaves no trace',
  async (_, happen, check) => {
    for (let wait = 1; ; wait += 1) {
      const hasHappened = await runWith(wait, happen, (world, stored) => {
        // In the last round the event didn't happen, so there is no outcome of it to check.
        if (world.countWaits() < wait) return;
        check(world, stored);
        expect(world.view()).toMatchObject({ busy: false, loading: false });
        // None or one is right, depending on whether the event came before the service had acted.
        // Two would mean that the action was sent again after it was done.
        const revocations = world.mine?.done.filter(({ action }) => action === 'revoke_device');
        expect(revocations?.length).toBeLessThanOrEqual(1);
        // What was sent may stay stored while its outcome is unknown. An intent that was never
        // marked as sent must not be left; an empty list passes.
        expect(stored.every(({ submitted }) => submitted)).toBe(true);
      });
      if (!hasHappened) {
        // The loop ends at the first number that wasn't reached, so 16 means that 15 moments were
        // tried. Without this the test would also pass if the action gave up at its start.
        expect(wait).toBeGreaterThan(15);
        return;
      }
    }
  },
);

/*
 * Runs the real security logic against a simulated messaging service and checks both what the user
 * sees in the store and what the service has recorded. startWorld builds a person with a signing
 * wallet, startApp creates the logic around an empty store, and openCentre waits until the
 * overview is there. Starting a second app in the same world plays a restart. Faults added to the
 * service make requests fail, lose their answer or come late.
 */
import '@/tools/standin/startStandinForApp';
import { createStore } from 'zustand/vanilla';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { registerWallet } from '@/api/wallet-core/walletRegistry';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import {
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import { createWalletAuthorization } from '@/wallet/signing/walletAuthorization';
import { createAccountSecurity } from './createAccountSecurity';
import { FIRST_ACCOUNT_SECURITY } from './firstAccountSecurity';
import { createSecurityPorts } from './securityPorts';
import { requireSecurityIdentity } from './securitySurroundings';

const ACTIONS = '*/im/security/actions';

/** Somebody who messages, and whose wallet signs, with the whole security service. */
async function startWorld() {
  const { standin, first } = await startIdentityWorld();
  const { messaging } = standin;
  const { address } = first.account;
  await registerWallet({ name: 'Mine', source: 'created', address });
  // The wallet is registered before this, and the scope made here gives the account that the
  // person enters below.
  const { accountId } = await ensureWalletCoreSessionScope();
  const person = messaging.identities.ownerOrNewOf({ namespace: 'evm', address });
  messaging.identities.addWallet(person, { namespace: 'evm', address });
  messaging.identities.enter(accountId ?? '', person);
  // Comes last, since it pairs the person's id with the session scope that exists only now.
  setImRequestIdentity(person.socialUid, getWalletCoreSessionScope());

  const authorization = createWalletAuthorization({
    userId: person.socialUid,
    selection: { selectedWallet: first.wallet, selectedAccount: first.account },
    requireCurrent: () => requireSecurityIdentity(),
  });
  /** The app as it starts, with nothing but what was stored. */
  const startApp = async () => {
    const store = createStore(() => FIRST_ACCOUNT_SECURITY);
    const security = createAccountSecurity(store, createSecurityPorts(authorization));
    const end = security.start();
    // The same key each time, so a later follow() reports that nothing has changed.
    security.follow('mine');
    return { view: store.getState, follow: () => security.follow('mine'), end };
  };

  return {
    standin,
    person,
    service: messaging.security,
    account: messaging.security.accountOf(person),
    startApp,
    isAsked: () => authorization.state.getState().credentialOpen,
    async enterPin(pin = PIN) {
      // The prompt opens only after requests have been answered, so a PIN entered straight away
      // would come too early.
      await until(() => authorization.state.getState().credentialOpen);
      await authorization.submitCredential(pin);
    },
    // Empties the request log, so each call gives only what was sent since the last one. Other
    // requests are dropped from the result, and a path ending in /v1/im/security/devices is given
    // as "devices".
    takeCalls: () =>
      standin.requests
        .splice(0)
        .filter(({ path }) => /im\/security|\/wallets$/.test(path))
        .map(({ method, path }) => `${method} ${path.replace(/^.*\/v\d\/(im\/security\/)?/, '')}`),
  };
}

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});

afterEach(() => world.standin.close());

async function openCentre() {
  // The capabilities are fetched before the app starts, so it already knows that there is a
  // security centre.
  await refreshImCapabilities();
  const app = await world.startApp();
  await until(() => app.view().overview);
  return app;
}

test('a lost phone is shut out for five requests, once the right PIN is there', async () => {
  const { service, person, account, enterPin, takeCalls } = world;
  const { view } = await openCentre();
  const targetDeviceId = service.addPhone(person);
  // The phone was added behind the app's back, so the app has to refresh before it can act on it.
  await view().refresh();
  const { listRound } = view();
  takeCalls();
  const action = view().performAction({ action: 'revoke_device', targetDeviceId, reason: 'Lost' });
  await until(world.isAsked);
  expect(view()).toMatchObject({ busy: true, pendingAction: { action: 'revoke_device' } });
  // The first of the five requests goes out before the prompt. The other four follow only after
  // the PIN, and the last of them fetches the new overview.
  expect(takeCalls()).toEqual(['GET devices']);
  await enterPin();
  await action;
  expect(takeCalls()).toEqual(['GET wallets', 'POST challenge', 'POST actions', 'GET overview']);
  expect(view()).toMatchObject({ busy: false, error: null, pendingAction: null });
  // The round goes up by one, which makes the open list screens load again.
  expect(view().listRound).toBe(listRound + 1);
  expect(account.devices.map(({ state }) => state)).toEqual(['trusted', 'revoked']);
});

test('a freeze closes the prompt of another action, which leaves nothing behind', async () => {
  const { service, person, account, isAsked, startApp } = world;
  const { view } = await openCentre();
  const targetDeviceId = service.addPhone(person);
  await view().refresh();
  const { overview } = view();
  const action = view().performAction({ action: 'revoke_device', targetDeviceId });
  await until(isAsked);
  // The freeze asks for no PIN, so it goes through while the first action is still waiting at its
  // prompt.
  const freeze = view().performAction({ action: 'freeze', reason: 'Stolen' });
  // Checked without an await in between: the prompt has to be gone as soon as the freeze is
  // called.
  expect(isAsked()).toBe(false);
  expect(view()).toMatchObject({ busy: true, overview });
  await Promise.all([action, freeze]);
  expect(view()).toMatchObject({ busy: false, error: null, overview: { frozen: true } });
  // The added phone is still pending, so the revocation did not reach the account.
  expect(account.devices.map(({ state }) => state)).toEqual(['trusted', 'pending']);
  const { view: restarted } = await startApp();
  await until(() => restarted().overview);
  // The abandoned action must not come back from storage after a restart.
  expect(restarted().pendingActions).toEqual([]);
});

test('an action whose answer is lost is found to be done after a restart, and not done twice', async () => {
  const { standin, account, startApp } = world;
  const { view, end } = await openCentre();
  // The service carries out the action and only its answer is lost, so the app cannot tell whether
  // it was done.
  standin.faults.add({ path: ACTIONS, loseAnswer: true });
  await view().performAction({ action: 'freeze', reason: 'Stolen' });
  expect(view()).toMatchObject({ error: 'accountSecurity.error', pendingAction: { version: 1 } });
  // Ends the first app so that the two do not work on the same stored action.
  end();
  const { view: restarted } = await startApp();
  await until(() => restarted().overview);
  expect(restarted()).toMatchObject({ pendingActions: [], overview: { frozen: true } });
  // The pending action was made for version 1, and the account is now at 2: the freeze was counted
  // once.
  expect(account.version).toBe(2);
});

test('an action that never arrived waits for the user, who restores it under its own id', async () => {
  const { standin, account, enterPin } = world;
  const { view } = await openCentre();
  // The fault holds for one request, so the retry below gets through.
  standin.faults.add({ path: ACTIONS, status: 0, times: 1 });
  const ask = { action: 'recovery_request', reason: 'Phone lost' } as const;
  const first = view().performAction(ask);
  await enterPin();
  await first;
  const { requestId = '' } = view().pendingAction ?? {};
  // Even the same kind of action is refused when its reason differs, as long as the first one is
  // pending. No PIN is asked for.
  await view().performAction({ ...ask, reason: 'Another' });
  expect(view()).toMatchObject({ error: 'accountSecurity.pendingAction', busy: false });
  const second = view().retryPendingAction();
  await enterPin();
  await second;
  // One accepted id, the one from the first try: the retry reused it instead of making a new one.
  expect([...account.accepted.keys()]).toEqual([requestId]);
  expect(view()).toMatchObject({ error: null, pendingActions: [], overview: { recovery: {} } });
});

test.each([
  ['is frozen by the second press', false],
  ['and that another phone has frozen since is not frozen twice', true],
])('an account that changed unseen %s', async (_, isFrozenByOther) => {
  const { service, person, account } = world;
  const { view } = await openCentre();
  const freeze = () => view().performAction({ action: 'freeze', reason: 'Stolen' });
  // Changes the account without the app knowing, so the first press works from an outdated state
  // and fails.
  service.change(person);
  await freeze();
  expect(view()).toMatchObject({ error: 'accountSecurity.error', overview: { frozen: false } });
  // Set directly on the account, so a freeze from another phone does not show up in accepted.
  account.isFrozen = isFrozenByOther;
  await freeze();
  expect(view()).toMatchObject({ error: null, overview: { frozen: true } });
  // The first press was not accepted in either case. The second counts as 1 when it had to freeze,
  // and as 0 when the account was already frozen.
  expect(account.accepted.size).toBe(isFrozenByOther ? 0 : 1);
});

test("somebody else's recovery is judged, and is gone from the list", async () => {
  const { standin, service, person, enterPin } = world;
  // The person has to be a reviewer, and somebody else has to ask, before there is a review to
  // load.
  service.reviewers.add(person);
  service.askForReview(standin.messaging.people.add('Mina'), 'Lost everything');
  const { view } = await openCentre();
  await view().loadRecoveryReviews();
  const [review] = view().recoveryReviews.items;
  if (!review) throw new Error('No review');
  const { targetSocialAccountId, requestId } = review;
  const word = { requestId, approve: true, reason: 'I know her', evidenceRef: 'call' };
  // The leading zero makes another id as text, though not as a number. It has to be refused before
  // a PIN is asked for, as none is entered here.
  await view().reviewRecovery({ ...word, targetSocialAccountId: `0${targetSocialAccountId}` });
  expect(view().error).toBe('accountSecurity.error');
  const decision = view().reviewRecovery({ ...word, targetSocialAccountId });
  await enterPin();
  await decision;
  expect(view()).toMatchObject({ error: null, busy: false, recoveryReviews: { items: [] } });
});

test('while nobody knows whether there is a centre the user hears of it, and can ask again', async () => {
  const { standin, startApp } = world;
  standin.faults.add({ path: '*/im/capabilities', status: 500 });
  // openCentre would not return here, because it waits for an overview that cannot come while the
  // capabilities fail.
  const { view } = await startApp();
  await until(() => view().error);
  expect(view()).toMatchObject({ error: 'accountSecurity.error', loading: false });
  standin.faults.clear();
  await view().refresh();
  // Waited for separately, so the test does not depend on the overview being there when refresh
  // resolves.
  await until(() => view().overview);
  expect(view().error).toBeNull();
});

test('a service that is down is left alone until something changes', async () => {
  const { standin, takeCalls } = world;
  const { view, follow } = await openCentre();
  standin.faults.add({ path: '*/im/security/overview', status: 503 });
  await view().refresh();
  // A 503 has its own message, and the overview is emptied instead of being left outdated.
  expect(view()).toMatchObject({ error: 'accountSecurity.unavailable', overview: null });
  takeCalls();
  // Neither asking again nor following the same scope may send a request, since nothing has
  // changed since the 503.
  await view().refresh();
  follow();
  expect(takeCalls()).toEqual([]);
  // Without an overview there is nothing to base an action on, so asking for one throws.
  expect(() => view().requireAction('freeze')).toThrow('ACCOUNT_SECURITY_NOT_READY');
});

test('a failure that comes late leaves what was loaded meanwhile', async () => {
  const { standin, takeCalls } = world;
  const { view } = await openCentre();
  // The first answer is held for 300 ms and then fails. As the fault holds only once, the second
  // refresh succeeds before it.
  standin.faults.add({ path: '*/im/security/overview', status: 500, delay: 300, times: 1 });
  takeCalls();
  const late = view().refresh();
  // Waits until the first request is out, so that the fault hits that one and not the second.
  await until(() => takeCalls().length);
  await view().refresh();
  await late;
  // The late failure may neither show an error nor remove the overview loaded by the second
  // refresh.
  expect(view()).toMatchObject({ error: null, loading: false, overview: { version: 1 } });
});

/*
 * Checks how a raw answer becomes a capability record, and how the authority holds that record for
 * one user at a time. Each authority test gets its own instance with a mocked load and a user that
 * can be switched midway. Many expectations use toBe, because the closed record and an unchanged
 * snapshot are recognised by reference.
 */
import { createImCapabilitiesAuthority } from './capabilitiesAuthority';
import { CLOSED_IM_CAPABILITIES, parseImCapabilities } from './capabilityRecord';

const OPEN = {
  wallet: true,
  redPackets: true,
  shop: true,
  paidInvitation: true,
  shopAppearance: true,
};

// Each row spoils a single thing; live: null fails because an optional flag may be missing but not
// null.
test.each([
  ['a feature is missing', { ...OPEN, shop: undefined }],
  ['a feature is no flag', { ...OPEN, live: null }],
  ['it speaks another protocol', { ...OPEN, governanceVersion: 2 }],
  ['it is no record', null],
])('nothing is open when %s', (_case, answer) => {
  expect(parseImCapabilities(answer)).toBe(CLOSED_IM_CAPABILITIES);
});

test('what the phone has no module for is closed', () => {
  const answer = { ...OPEN, rtc: true, live: true, privateCalls: true };
  expect(parseImCapabilities(answer)).toMatchObject({ governanceVersion: 0, live: true });
  const closed = { rtc: false, live: false, privateCalls: false, wallet: true };
  // With no native module, rtc, live and privateCalls close although the answer grants them;
  // wallet doesn't depend on it.
  expect(parseImCapabilities(answer, false, false)).toMatchObject(closed);
});

function setUp() {
  const load = jest.fn<Promise<unknown>, []>().mockResolvedValue({ ...OPEN, governanceVersion: 1 });
  const onError = jest.fn();
  let identity = { uid: 's1' };
  const authority = createImCapabilitiesAuthority({
    isRtcAvailable: () => true,
    scope: () => ({ identity, baseUrl: 'https://api.example' }),
    load,
    onError,
  });
  // A new object is made for each sign-in, since scopes compare identities by reference; changing
  // uid in place would go unnoticed.
  const signInAs = (uid: string) => {
    identity = { uid };
  };
  return { authority, load, onError, signInAs };
}

test('many watchers cause one load, and equal answers change nothing', async () => {
  const { authority, load } = setUp();
  // The first call starts the load and the other two join it, even the forced refresh.
  await Promise.all([authority.ensureCurrent(), authority.refresh(), authority.ensureCurrent()]);
  const snapshot = authority.getSnapshot();
  expect(snapshot.wallet).toBe(true);
  await authority.ensureCurrent();
  expect(load).toHaveBeenCalledTimes(1);
  await authority.refresh();
  // This refresh does load a second time, but an equal answer keeps the old object.
  expect(authority.getSnapshot()).toBe(snapshot);
});

test('an answer for the former user opens nothing for the next', async () => {
  const { authority, load, onError, signInAs } = setUp();
  let fail = (_error: Error) => {};
  load.mockReturnValueOnce(
    new Promise((_, reject) => {
      fail = reject;
    }),
  );
  const former = authority.refresh();
  // The load begins one microtask after refresh(). Without this pause the sign-in would come
  // first, and s2 would receive the promise that is still pending, so the await below would never
  // end.
  await Promise.resolve();
  signInAs('s2');
  expect(authority.getSnapshot()).toBe(CLOSED_IM_CAPABILITIES);
  await authority.ensureCurrent();
  // By now s2 has its own load, so this failure neither closes the snapshot nor reaches onError.
  fail(new Error('late'));
  await former;
  expect(onError).not.toHaveBeenCalled();
  expect(authority.getSnapshot().wallet).toBe(true);
});

test('who has had governance once is not left without it', async () => {
  const { authority, load, signInAs } = setUp();
  await authority.refresh();
  // OPEN lacks governanceVersion. For s1, who has had version 1, that closes everything; for s2
  // the same answer is valid and gives version 0.
  load.mockResolvedValue(OPEN);
  await authority.refresh();
  expect(authority.getSnapshot()).toBe(CLOSED_IM_CAPABILITIES);
  signInAs('s2');
  await authority.refresh();
  expect(authority.getSnapshot()).toMatchObject({ governanceVersion: 0, wallet: true });
});

test('a failure closes everything until the next load', async () => {
  const { authority, load, onError } = setUp();
  await authority.refresh();
  load.mockRejectedValueOnce(new Error('down'));
  await authority.refresh();
  expect(authority.getSnapshot()).toBe(CLOSED_IM_CAPABILITIES);
  expect(onError).toHaveBeenCalledTimes(1);
  await authority.ensureCurrent();
  expect(authority.getSnapshot().wallet).toBe(true);
});

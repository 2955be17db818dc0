/*
 * Follows which user the system's call screen is told about as pushes and the signed-in account
 * change. The steps build on each other, so their order matters.
 */
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setPushEnabledLocally } from '@/im/session/alerts/notificationAccess';
import { setIncomingCall } from '@/platform/incoming-call/incomingCall.node';
import { followIncomingCallIdentity } from './followIncomingCallIdentity';

const settle = () => new Promise<void>((resolve) => setTimeout(resolve));
const signInTo = (accountId: string | null, sessionId: string | null = null) =>
  updateWalletCoreSessionScope({ accountId, deviceId: '1', sessionId, terminalStatus: null });

test('calls show for the signed-in user alone, and for nobody while pushes are off', async () => {
  const shown: (string | null)[] = [];
  setIncomingCall({
    configureIdentity: async (userId) => {
      shown.push(userId);
    },
    present: async () => true,
    dismiss: async () => {},
  });
  signInTo('70', '1');
  const end = followIncomingCallIdentity(() => 'me');
  // Clears the record first, so that an old value can't pass for a new one. Only the last value
  // counts: a renewed session first configures null and then "me".
  const after = async (change: () => void) => {
    shown.length = 0;
    change();
    await settle();
    return shown.at(-1);
  };
  expect(await after(() => setPushEnabledLocally(false))).toBeNull();
  expect(await after(() => setPushEnabledLocally(true))).toBe('me');
  expect(await after(() => signInTo('70', '2'))).toBe('me');
  // Another account isn't adopted, so even the push signal that follows still gives null.
  expect(await after(() => signInTo('71'))).toBeNull();
  expect(await after(() => setPushEnabledLocally(true))).toBeNull();
  end();
  setIncomingCall(null);
});

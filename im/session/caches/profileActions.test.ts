/*
 * Runs one writer and its `updateProfile` against a faked backend in three stages: before sign-in,
 * with a new handle, and with blanks alone. The stages share the writer and the profile cache, so
 * the last one finds the profile that the second left there.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { messagingPayload } from '../testing/signIn';
import { createNativeImProfileActions } from './profileActions';

const backend = startBackend();

test('users see the handle that the service gave them, and blanks change nothing', async () => {
  setImRequestIdentity('s1', await ensureWalletCoreSessionScope());
  const writer = createNativeImWriter(createNativeImStore(firstNativeImState()));
  const { updateProfile } = createNativeImProfileActions(writer);
  // The nickname isn't blank, so false comes from the missing sign-in.
  expect(await updateProfile({ nickname: 'Ann' })).toBe(false);

  writer.write({ payload: messagingPayload('me') });
  backend.on('/wallet-app/v2/im/profiles', () =>
    success({ profiles: [{ userId: 'me', name: 'Me' }] }),
  );
  backend.on('/wallet-app/v2/im/social/handle', () => success({ socialHandle: 'ann' }));
  // The handle is sent trimmed, but the backend's 'ann' is what must be shown, in the payload as
  // well as in the profile.
  expect(await updateProfile({ socialHandle: ' Ann ' })).toBe(true);
  const { payload, profiles } = writer.getState();
  expect(payload?.socialHandle).toBe('ann');
  expect(profiles.get('me')).toMatchObject({ name: 'Me', socialHandle: 'ann' });

  // Empties the record of paths, so the check below speaks for the last call alone.
  backend.takePaths();
  expect(await updateProfile({ nickname: ' ', socialHandle: '' })).toBe(false);
  expect(backend.takePaths()).toEqual([]);
});

/*
 * Shows the profiles of a list of users in two passes: first what the caches hold, stale profiles
 * included, then the result of loading those without a usable answer. Both passes go through
 * `show`, which does nothing once the captured session has ended, so a late answer can't reach the
 * next user's state. A failed load is logged instead of thrown.
 */
import { captureError } from '@/api/log/captureError';
import { retiredImUserIds } from '@/im/model/retiredUsers';
import type { NativeImProfile } from '../../requests/nativeImProfile';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { isNativeImSessionCurrent } from '../sessionCapture';
import { captureNativeImScope } from '../sessionScope';
import { loadNativeImProfiles, peekNativeImSenderProfile, readNativeImProfile } from './profiles';
import { nativeImResourceScope } from './resourceCache';
import { showProfiles } from './shownProfiles';

/** Shows what is known of users at once, and the rest as soon as it is loaded. */
export function createNativeImProfileHydration(
  writer: NativeImWriter,
): NativeImOperations['hydrateProfiles'] {
  return async (userIds, capture, options = {}) => {
    const { session } = writer.getState();
    const current = captureNativeImScope(session);
    // A capture handed in by the caller may be older than this call; if the session has changed
    // since, nothing is shown or loaded.
    if (!current || (capture && !isNativeImSessionCurrent(session, capture))) return;
    const { owner, isLive } = current;

    const show = (profiles: readonly NativeImProfile[]) => {
      if (!isLive()) return;
      writer.write((state) => ({
        profiles: showProfiles(state.profiles, profiles, owner.userId),
      }));
    };
    const scope = nativeImResourceScope(owner.generation, owner.userId);
    const retired = retiredImUserIds(session.payloadRef.current ?? undefined);
    const ids = [...new Set(userIds)].filter((id) => id !== '' && !retired.has(id));
    // Null is an answer too, for a user the service doesn't know, so only undefined leads to a
    // load.
    const missing = ids.filter((id) => readNativeImProfile(scope, id, options) === undefined);
    show(ids.flatMap((id) => peekNativeImSenderProfile(scope, id) ?? []));
    if (missing.length === 0) return;
    try {
      const loaded = await loadNativeImProfiles(scope, missing, options);
      // Lays the sender's label over the loaded profile again, or this pass would undo the look
      // that the first one gave.
      show(loaded.map((profile) => peekNativeImSenderProfile(scope, profile.userId) ?? profile));
    } catch (error) {
      if (isLive()) captureError(error, { operation: 'native_im_profiles' });
    }
  };
}

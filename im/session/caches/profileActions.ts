/*
 * Sends a user's new nickname, handle and avatar to the service one after another, then writes
 * what came of it to the profile cache and the shown state in one go. The scope captured at the
 * start decides whose entry is used. `isLive` is asked again after each wait, so a session that
 * has ended meanwhile gets false and no local write.
 */
import { isFilledText } from '@/im/requests/answers';
import {
  updateImNickname,
  updateImSocialHandle,
  uploadImProfileAvatar,
} from '@/im/requests/profiles';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import { captureNativeImScope } from '../sessionScope';
import { loadNativeImProfiles, peekNativeImProfile, storeNativeImProfile } from './profiles';
import { nativeImResourceScope } from './resourceCache';
import { showProfiles } from './shownProfiles';

type ProfileActions = Pick<NativeImOperations, 'updateProfile'>;

/** What users change about themselves. */
export function createNativeImProfileActions(writer: NativeImWriter): ProfileActions {
  return {
    updateProfile: async ({ avatar, ...change }) => {
      const current = captureNativeImScope(writer.getState().session);
      if (!current) return false;
      const { owner, isLive } = current;
      const { userId, generation } = owner;
      const scope = nativeImResourceScope(generation, userId);

      // A stale profile is good enough, as it only serves as the base under the changes; null and
      // undefined go to the loader.
      const known = peekNativeImProfile(scope, userId);
      const [profile] = known ? [known] : await loadNativeImProfiles(scope, [userId]);
      if (!isLive()) return false;
      if (!profile) throw new Error('IM profile is unavailable');

      const nickname = change.nickname?.trim();
      if (nickname) await updateImNickname(nickname);
      if (!isLive()) return false;
      const handle = change.socialHandle?.trim();
      const { socialHandle } = handle ? await updateImSocialHandle(handle) : {};
      if (!isLive()) return false;
      const { portraitUri } = avatar
        ? await uploadImProfileAvatar(avatar.uri, avatar.mimeType)
        : {};
      if (!isLive()) return false;

      // Only filled values get a key: a nickname of ' ' is trimmed to '' and spreads nothing, so
      // the known one survives.
      const changes = {
        ...(nickname && { nickname }),
        ...(isFilledText(socialHandle) && { socialHandle }),
        ...(isFilledText(portraitUri) && { portraitUri }),
      };
      if (Object.keys(changes).length === 0) return false;
      // Peeks again because the profile may have been replaced during the requests.
      const changed = { ...(peekNativeImProfile(scope, userId) ?? profile), ...changes };
      storeNativeImProfile(scope, changed);
      writer.write(({ payload, profiles }) => ({
        profiles: showProfiles(profiles, [changed], userId),
        payload:
          payload && changes.socialHandle
            ? { ...payload, socialHandle: changes.socialHandle }
            : payload,
      }));
      return true;
    },
  };
}

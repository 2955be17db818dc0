/*
 * Keeps the state of one person's page in a small store that two operations change. A load fetches
 * the profile and then, if the profile permits it, the relationship; a toggle sends the opposite
 * of the follow state shown. LatestWork tells a load whether it is still the one that counts, and
 * a toggle ends it. Writes also need isCurrent, so nothing is shown after the page's scope has
 * ended.
 */
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { ImSocialRelationship } from '@/im/model/privateQuota';
import { type ImProfileContext, listImProfiles } from '@/im/requests/profiles';
import { LatestWork } from '@/platform/queue/LatestWork';
import { type NativeImProfile, parseNativeImProfile } from '../../requests/nativeImProfile';
import { privateRelationshipCache } from '../caches/privateCaches';
import { changeFollow, loadPrivateRelationship } from './privateRelationship';

export interface UserProfileState {
  readonly profile: NativeImProfile | undefined;
  /** Undefined where the user may not know it, too. */
  readonly relationship: ImSocialRelationship | undefined;
  /**
   * True from the start, before any load was called, and false once the profile is settled, though
   * the relationship may still be on its way.
   */
  readonly loading: boolean;
  /** A change of the relationship is being sent. */
  readonly busy: boolean;
  readonly error: 'social.unableToLoad' | 'social.followUpdateFailed' | null;
}

interface UserProfileOptions {
  readonly userId: string;
  /** The group or topic where the person was met. */
  readonly context: ImProfileContext | undefined;
  /** In a live room everybody may be followed. */
  readonly fromLive: boolean;
  /** Of `privateResourceKey`, for this person. */
  readonly key: string;
  /** Whether the page still stands, for the same user. */
  readonly isCurrent: () => boolean;
}

/** Somebody's profile, as their page shows it. */
export function createUserProfile(options: UserProfileOptions) {
  const { userId, context, fromLive, key, isCurrent } = options;
  const store = createStore<UserProfileState>(() => ({
    profile: undefined,
    relationship: undefined,
    loading: true,
    busy: false,
    error: null,
  }));
  /** Each change ends them, too: a load that ran before shows nothing any more. */
  const loads = new LatestWork();

  const show = (changes: Partial<UserProfileState>) => {
    if (isCurrent()) store.setState(changes);
  };

  async function load(force = false): Promise<void> {
    // While a follow is being sent a load does nothing, so it can't show a relationship from
    // before the change.
    if (!isCurrent() || store.getState().busy) return;
    const isActive = loads.begin(isCurrent);
    // Goes along with the request, so a load that was overtaken throws there; the catch below then
    // leaves without a report or an error on the page.
    const requireCurrent = () => {
      if (!isActive()) throw new Error('Stale profile request');
    };
    show({ loading: true, error: null });
    let profile: NativeImProfile | undefined;
    try {
      const found = await listImProfiles([userId], { requireCurrent }, context);
      // Entries that don't parse or have another id are passed over. If none is left the profile
      // is undefined, which is shown as a finished load and not as a failure.
      profile = found.map(parseNativeImProfile).find((entry) => entry?.userId === userId);
      show({ profile, loading: false });
    } catch (error) {
      if (!isActive()) return;
      captureError(error, { operation: 'native_im_contact_profile' });
      show({ profile: undefined, loading: false, error: 'social.unableToLoad' });
      return;
    }
    // Only an exact true lets the page ask, so a missing canViewProfile counts as no; a live room
    // passes either way. Without a social uid there is nothing to ask by.
    if (!profile?.socialUid || (profile.canViewProfile !== true && !fromLive)) return;
    try {
      const relationship = await loadPrivateRelationship(key, profile.socialUid, force);
      // An empty answer leaves the relationship that was shown before.
      if (relationship && isActive()) show({ relationship });
    } catch (error) {
      // Reported even if the load was overtaken, but shown only if it wasn't. The profile stays on
      // the page beside the error.
      captureError(error, { operation: 'native_im_contact_relationship' });
      if (isActive()) show({ error: 'social.unableToLoad' });
    }
  }

  async function toggleFollow(): Promise<void> {
    const { profile, relationship, busy } = store.getState();
    const socialUid = profile?.socialUid;
    // The new value is the opposite of the known one, so an unknown relationship can't be toggled.
    if (!socialUid || !relationship || relationship.blocked || busy || !isCurrent()) return;
    // Has to come before the request: a load still running could otherwise put back the follow
    // state it read earlier. As the ended load may no longer clear its loading flag, the next line
    // does.
    loads.end();
    show({ busy: true, loading: false, error: null });
    try {
      await changeFollow(key, socialUid, !relationship.following);
      show({ relationship: privateRelationshipCache.peek(key) });
    } catch (error) {
      captureError(error, { operation: 'native_im_contact_follow' });
      show({ error: 'social.followUpdateFailed' });
    } finally {
      // Clears the flag after a failure too; otherwise each later load and toggle would return at
      // once.
      show({ busy: false });
    }
  }

  return { getState: store.getState, subscribe: store.subscribe, load, toggleFollow };
}

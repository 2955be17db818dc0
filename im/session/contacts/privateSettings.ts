import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { ImSocialRelationship } from '@/im/model/privateQuota';
import type { NativeImProfile } from '../../requests/nativeImProfile';
import { privateRelationshipCache } from '../caches/privateCaches';
import { loadNativeImProfiles, peekNativeImProfile } from '../caches/profiles';
import { privateResourceKey } from '../caches/resourceCache';
import { changeBlock, changeFollow, loadPrivateRelationship } from './privateRelationship';

type ErrorKey =
  | 'social.unableToLoad'
  | 'social.followUpdateFailed'
  | 'social.blockUpdateFailed'
  | 'social.privateBlockSyncPending';

export interface PrivateSettingsState {
  readonly profile: NativeImProfile | undefined;
  readonly relationship: ImSocialRelationship | undefined;
  /** The profile is being read for the first time. */
  readonly loading: boolean;
  /** The service has told the relationship lately: it may be changed. */
  readonly verified: boolean;
  /** A change is being sent. */
  readonly busy: boolean;
  readonly error: ErrorKey | null;
}

/** What a change of the relationship is to bring. */
type Wanted = Partial<Pick<ImSocialRelationship, 'following' | 'blocked'>>;

export type PrivateSettings = ReturnType<typeof createPrivateSettings>;

/**
 * Who somebody is, and how the user stands to them. `scope` is one of `nativeImResourceScope`; `isCurrent`
 * tells whether anybody still looks.
 */
export function createPrivateSettings(scope: string, userId: string, isCurrent: () => boolean) {
  const key = privateResourceKey(scope, userId);
  const known = peekNativeImProfile(scope, userId) ?? undefined;
  const store = createStore<PrivateSettingsState>(() => ({
    profile: known,
    relationship: privateRelationshipCache.peek(key),
    loading: known === undefined,
    verified: privateRelationshipCache.read(key) !== undefined,
    busy: false,
    error: null,
  }));
  /** Raised by each load and change, and when the user leaves: what ran before shows nothing any more. */
  let turn = 0;
  let isChanging = false;
  let isWatched = false;

  const show = (changes: Partial<PrivateSettingsState>) => {
    if (isCurrent()) store.setState(changes);
  };

  function takeTurn() {
    turn += 1;
    const own = turn;
    return (changes: Partial<PrivateSettingsState>) => {
      if (own === turn) show(changes);
    };
  }

  async function load(force = true): Promise<void> {
    if (!isCurrent() || userId === '' || isChanging) return;
    const { profile, relationship } = store.getState();
    const fresh = privateRelationshipCache.read(key);
    if (!force && fresh && fresh.socialUid === profile?.socialUid) {
      return show({ relationship: fresh, verified: true });
    }
    const showLatest = takeTurn();
    show({ verified: false, loading: !profile, error: null });
    try {
      const options = { force, bypassCooldown: force };
      const [found] = await loadNativeImProfiles(scope, [userId], options);
      const socialUid = found?.socialUid;
      const isSame = relationship?.socialUid === socialUid;
      showLatest({ profile: found, loading: false, ...(!isSame && { relationship: undefined }) });
      if (!socialUid) return;
      const loaded = await loadPrivateRelationship(key, socialUid, force);
      if (loaded) showLatest({ relationship: loaded, verified: true });
    } catch (error) {
      captureError(error, { operation: 'native_im_private_settings_load' });
      showLatest({ error: 'social.unableToLoad', loading: false });
    }
  }

  /** The change itself outlasts the screen: only what it shows asks whether somebody still looks. */
  async function change(
    name: 'follow' | 'block',
    wanted: Wanted,
    send: (socialUid: string) => Promise<void>,
  ): Promise<void> {
    const { profile, relationship, verified } = store.getState();
    const socialUid = profile?.socialUid;
    const isKnown = verified && socialUid && relationship?.socialUid === socialUid;
    if (!isKnown || !isCurrent() || isChanging) return;
    const showLatest = takeTurn();
    const own = turn;
    isChanging = true;
    show({ busy: true, error: null });
    let isSent = true;
    try {
      await send(socialUid);
      if (wanted.blocked === false) showLatest({ relationship: undefined });
    } catch (error) {
      isSent = false;
      captureError(error, { operation: `native_im_private_settings_${name}` });
    }
    const outcome = isSent && name === 'follow' ? wanted : await readBack(socialUid);
    isChanging = false;
    showLatest({ error: changeError(wanted, isSent, outcome) });
    show({ busy: false });
    // Whoever has looked away and back waits for this.
    if (own !== turn && isWatched && !store.getState().verified) await load();
  }

  async function readBack(socialUid: string): Promise<Wanted | undefined> {
    try {
      return await loadPrivateRelationship(key, socialUid, true);
    } catch (error) {
      captureError(error, { operation: 'native_im_private_block_readback' });
      return undefined;
    }
  }

  /** Other screens change and empty the cache, too. */
  function followCache(): void {
    const held = privateRelationshipCache.peek(key);
    const { relationship, verified } = store.getState();
    const isFresh = privateRelationshipCache.read(key) !== undefined;
    if (held && (held !== relationship || isFresh !== verified)) {
      show({ relationship: held, verified: isFresh });
    }
    if (held) return;
    if (verified) show({ verified: false });
    if (!isChanging) void load(false);
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    load,
    /** For as long as the screen is in front; gives the function that ends it. */
    watch: (): (() => void) => {
      isWatched = true;
      void load(false);
      const end = privateRelationshipCache.subscribe(followCache);
      return () => {
        end();
        isWatched = false;
        turn += 1;
      };
    },
    toggleFollow: async (): Promise<void> => {
      const { relationship } = store.getState();
      if (!relationship || relationship.blocked) return;
      const following = !relationship.following;
      await change('follow', { following }, (uid) => changeFollow(key, uid, following));
    },
    setBlocked: (blocked: boolean): Promise<void> =>
      change('block', { blocked }, (uid) => changeBlock(key, uid, blocked)),
  };
}

/** What the user is told of a change; `outcome` is what the service holds afterwards, if that is known. */
function changeError(
  { following, blocked }: Wanted,
  isSent: boolean,
  outcome: Wanted | undefined,
): ErrorKey | null {
  if (blocked === undefined) {
    return outcome?.following === following ? null : 'social.followUpdateFailed';
  }
  if (outcome?.blocked === blocked) {
    return !isSent && blocked ? 'social.privateBlockSyncPending' : null;
  }
  if (isSent && blocked) return 'social.privateBlockSyncPending';
  return isSent && !outcome ? 'social.unableToLoad' : 'social.blockUpdateFailed';
}

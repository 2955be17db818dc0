/*
 * Holds the state of one conversation's settings for one screen, and runs the loads and changes
 * that fill it. A first state comes from the cache of muted chats; `load` then asks the cache or
 * the service, and changes go through `run`, which lets one operation run at a time and ends loads
 * under way. The state stops changing once the screen is gone, while the cache is still written
 * after a successful change, so that the next screen finds the result. User and session are
 * captured at creation, so another user needs new settings.
 */
import '@/ui/i18n/messages/chatSettings';
import '@/ui/i18n/messages/messageConnection';
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { LatestWork } from '@/platform/queue/LatestWork';
import type { ImConversationKind } from '../model/conversationKey';
import { resetImConnectionStatus } from '../transport/connectionStatus';
import { getImConversationMuted } from '../transport/conversationOperations';
import { isImConnectionError } from '../transport/runtimeErrors';
import { conversationMutedCache, conversationMutedCacheKey } from './caches/chatAccessCaches';
import { applyNativeImConversationMuted } from './conversationMute';
import type { NativeImState } from './nativeImState';
import { nativeImSessionChanged } from './sessionCapture';
import { captureNativeImScope, type NativeImScope } from './sessionScope';

interface ConversationSettingsState {
  readonly muted: boolean;
  /** Somebody has told whether it is muted. */
  readonly loaded: boolean;
  readonly loading: boolean;
  readonly busy: boolean;
  /** What failed last; screens show it through `messagingErrorText`. */
  readonly error: unknown;
}

interface ConversationSettingsPorts {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly readState: () => NativeImState;
  /** Whether the screen still stands, for the same user and conversation. */
  readonly isCurrent: () => boolean;
}

export type ConversationSettings = ReturnType<typeof createConversationSettings>;

/** What a user has set for one conversation, as one screen reads and changes it. */
export function createConversationSettings(ports: ConversationSettingsPorts) {
  const { kind, targetId, readState, isCurrent } = ports;
  const { session } = readState();
  const scope = captureNativeImScope(session);
  // Generation and user are part of the key, so what was cached for one session or user isn't
  // found by another.
  const cacheKey = conversationMutedCacheKey(
    session.generationRef.current,
    scope?.owner.userId ?? '',
    kind,
    targetId,
  );
  const known = conversationMutedCache.peek(cacheKey);
  // A cached `true` starts as muted, loaded and not loading. With nothing cached it starts as not
  // muted, not loaded and loading, so `muted` means little until `loaded` is true.
  const store = createStore<ConversationSettingsState>(() => ({
    muted: known ?? false,
    loaded: known !== undefined,
    loading: known === undefined,
    busy: false,
    error: null,
  }));
  /** Each operation ends them, too: what was being read before comes too late. */
  const loads = new LatestWork();
  // Kept apart from `busy`, which `show` no longer updates once the screen is gone.
  let isRunning = false;

  const show = (changes: Partial<ConversationSettingsState>) => {
    if (isCurrent()) store.setState(changes);
  };

  function fail(error: unknown): void {
    if (!isCurrent()) return;
    captureError(error, { operation: 'native_im_conversation_settings' });
    show({ error });
  }

  // With `force` the service is asked even if the cache has an answer. Without a connection
  // nothing is read here; a refresh is started instead, and the state stays as it is.
  async function load(force = true): Promise<void> {
    if (!scope || !isCurrent()) return;
    const { connection, refresh } = readState();
    if (connection !== 'connected') return refresh();
    const fresh = force ? undefined : conversationMutedCache.read(cacheKey);
    if (fresh !== undefined) return show({ muted: fresh, loaded: true, loading: false });

    const isWanted = loads.begin(isCurrent);
    // Only a first load shows as loading; a later one keeps the known value on screen without a
    // sign of work.
    show({ loading: !store.getState().loaded, error: null });
    try {
      const muted = await getImConversationMuted(kind, targetId, scope);
      if (!isWanted()) return;
      conversationMutedCache.write(cacheKey, muted);
      show({ muted, loaded: true });
    } catch (error) {
      // A load that has been overtaken fails silently: its error and its loading flag no longer
      // concern the screen.
      if (!isWanted()) return;
      // A lost connection isn't shown as an error of the settings; the status is reset and the
      // session refreshed.
      if (isImConnectionError(error)) {
        resetImConnectionStatus();
        await refresh();
      } else fail(error);
    }
    show({ loading: false });
  }

  // Runs one change at a time. Refusals before the start are thrown without touching the state; a
  // failure of the task is both shown in `error` and thrown on to the caller.
  async function run(task: (scope: NativeImScope) => Promise<void>): Promise<void> {
    if (!scope?.isLive()) throw nativeImSessionChanged();
    if (readState().connection !== 'connected') {
      throw new Error('social.messageConnectionUnavailable');
    }
    if (!isCurrent() || isRunning) throw new Error('social.chatSettingsLoading');
    isRunning = true;
    // A load begun before the change could otherwise bring the old value late, and write `false`
    // over a chat just muted.
    loads.end();
    show({ busy: true, loading: false, error: null });
    try {
      await task(scope);
      scope.requireCurrent();
    } catch (error) {
      fail(error);
      throw error;
    } finally {
      // Outside `show`, so the flag is cleared even when the screen has gone meanwhile.
      isRunning = false;
      show({ busy: false });
    }
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    load,
    // Whether the chat is pinned isn't part of this state; the session's own operation takes care
    // of it.
    setPinned: (pinned: boolean) => run(() => readState().setPinned(kind, targetId, pinned)),
    setMuted: (muted: boolean) =>
      run(async (scope) => {
        // After a lost answer nobody knows: the next look asks the service.
        conversationMutedCache.delete(cacheKey);
        await applyNativeImConversationMuted({ kind, targetId, muted, scope });
        // The service has done it, whether or not somebody still looks.
        conversationMutedCache.write(cacheKey, muted);
        show({ muted, loaded: true });
      }),
    clearHistory: (options?: { readonly removeConversation?: boolean }) =>
      run(() => readState().clearConversationHistory(kind, targetId, options)),
  };
}

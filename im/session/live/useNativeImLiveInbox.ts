/*
 * Connects the inbox store to the screen: it polls while a user is signed in, and refreshes on
 * live notices and on reconnection after a failure. The store is kept per account, and its
 * snapshot is read through `useSyncExternalStore`. The guard passed to each operation joins the
 * app's state with the scope of the focused screen, so work from a screen left behind no longer
 * counts.
 */
import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import type { ImLiveNotice } from '@/im/requests/liveInbox';
import { appState } from '@/platform/app-state/appState';
import { useNativeImFields, useNativeImStateReader } from '../useNativeIm';
import { useNativeImAccountKey } from '../useNativeImAccountKey';
import { useNativeImFocusedOperationScope } from '../useNativeImOperationScope';
import { useNativeImProfilesOf } from '../useNativeImProfilesOf';
import { useNativeLivePolling } from '../useNativeLivePolling';
import { useScopedObject } from '../useScopedObject';
import {
  createNativeImLiveInbox,
  EMPTY_LIVE_INBOX,
  type LiveInboxGuard,
  type NativeImLiveInboxSnapshot,
} from './liveInbox';

interface LiveInboxState extends NativeImLiveInboxSnapshot {
  /** Reads the first page anew. */
  refresh: () => Promise<void>;
  /**
   * Adds the page after those held; does nothing while other work runs or when there is no further
   * page.
   */
  loadMore: () => Promise<void>;
  /** Both give whether it is read now. */
  read: (notice: ImLiveNotice) => Promise<boolean>;
  readAll: () => Promise<boolean>;
}

const POLL_MS = 15_000;

/** The user's live notices, kept fresh while the calling screen is in front. */
export function useNativeImLiveInbox(): LiveInboxState {
  const readState = useNativeImStateReader();
  const { payload, connection, businessNotification } = useNativeImFields(
    'payload',
    'connection',
    'businessNotification',
  );
  const owner = useNativeImAccountKey();
  const scope = useNativeImFocusedOperationScope('live-inbox');
  const guard: LiveInboxGuard = {
    isCurrent: scope.isCurrent,
    isActive: () => appState.current() === 'active' && scope.isActive(),
  };

  // A changed count triggers a new unread summary, read from the state at that moment.
  const inbox = useScopedObject(owner, () =>
    createNativeImLiveInbox(() => void readState().refreshUnreadSummary()),
  );
  const snapshot = useSyncExternalStore(inbox.subscribe, inbox.getSnapshot);

  // Without an inbox at the service the interval is null, which leaves the start and explicit
  // requests to find one that appears later.
  const poll = useNativeLivePolling({
    roomId: 'live-inbox',
    scopeKey: owner,
    enabled: Boolean(payload?.userId),
    intervalMs: snapshot.unavailable ? null : POLL_MS,
    operation: 'native_im_live_inbox',
    load: (isValid) => inbox.poll(guard, isValid),
  });
  const refresh = async () => {
    if (!guard.isActive()) return;
    // Marked before the poll, so its page replaces the held list. The check above keeps the mark
    // from being set while the screen is away.
    inbox.replaceNext();
    await poll();
  };

  const refreshForNotice = useEffectEvent(() => void refresh());
  const isLiveNotice =
    businessNotification?.kind === 'live-group' || businessNotification?.kind === 'live-public';
  const noticeRevision = isLiveNotice ? businessNotification.revision : undefined;
  // Starts with the revision present at mount: if that is 5, only a different one such as 6 causes
  // a refresh.
  const seenRevision = useRef(noticeRevision);
  useEffect(() => {
    if (noticeRevision === undefined || noticeRevision === seenRevision.current) return;
    seenRevision.current = noticeRevision;
    refreshForNotice();
  }, [noticeRevision]);

  // An effect event sees the latest `snapshot.error` without making the effect run on each change
  // of it.
  const retryFailed = useEffectEvent(() => {
    if (snapshot.error) void refresh();
  });
  useEffect(() => {
    if (connection === 'connected') retryFailed();
  }, [connection]);

  useNativeImProfilesOf(snapshot.items.map(({ creatorUserId }) => creatorUserId));
  // Without a payload the empty inbox is shown, whatever the store still holds.
  return {
    ...(payload ? snapshot : EMPTY_LIVE_INBOX),
    refresh,
    loadMore: () => inbox.loadMore(guard),
    read: (notice) => inbox.read(guard, notice),
    readAll: () => inbox.readAll(guard),
  };
}

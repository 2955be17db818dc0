/*
 * Gathers reasons to read the directories again into one background refresh. Transport resyncs,
 * the app's return to the front and the start itself all end in a request, which waits a moment
 * for others before a run. A run covers conversations alone unless one of its reasons asked for
 * everything, and then it also outdates the open group's data. Beside this, an interval checks
 * whether the open group is still fresh. The returned function has to be called to stop the timers
 * and subscriptions.
 */
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { invalidateAllImPrivateBlocks, prewarmImPrivateBlocks } from '../../requests/privateBlocks';
import { subscribeImTransportResync } from '../../transport/controls';
import { isImReady } from '../../transport/engine';
import { activeConversationKey } from '../activeConversation';
import type { NativeImOperations } from '../nativeImOperations';
import { groupMembershipScope, invalidateGroupData } from './groupChanges';

interface ResyncPorts extends Pick<NativeImOperations, 'refresh'> {
  readonly userId: string;
  readonly generation: number;
  readonly getPath: () => string;
  /** Whether what the open group shows needs no look at the service yet. */
  readonly isGroupFresh: (membershipScope: string) => boolean;
}

const GATHER_MS = 250;
const GROUP_CHECK_MS = 300_000;
const GROUP_KEY = /^group:(.+)$/s;

/** Reads again what may have been missed, many reasons at once. Gives the function that ends it. */
export function resyncDirectories(ports: ResyncPorts): () => void {
  const { userId, generation, getPath, isGroupFresh, refresh } = ports;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isFull = false;

  const canRefresh = () => appState.current() === 'active' && isImReady(userId);

  function refreshOpenGroup(isForced: boolean): void {
    const [, groupId] = GROUP_KEY.exec(activeConversationKey(getPath()) ?? '') ?? [];
    if (!groupId || !canRefresh()) return;
    const scope = groupMembershipScope(generation, userId, groupId);
    if (isForced || !isGroupFresh(scope)) invalidateGroupData(scope, ['info', 'announcements']);
  }

  function run(): void {
    const conversationsOnly = !isFull;
    // Cleared before the check below, so that a run that is skipped still lets the next request
    // start a timer.
    timer = undefined;
    isFull = false;
    if (!canRefresh()) return;
    if (!conversationsOnly) refreshOpenGroup(true);
    refresh({ background: true, conversationsOnly }).catch((error) =>
      captureError(error, { operation: 'native_im_directory_sync' }),
    );
  }

  function request(isOfAll: boolean): void {
    isFull ||= isOfAll;
    // A waiting timer is kept, not restarted, so a steady stream of reasons can't put the run off
    // beyond 250 ms.
    timer ??= setTimeout(run, GATHER_MS);
  }

  // The last argument reaches refreshOpenGroup as isForced, so this check leaves a fresh group
  // alone.
  const groupCheck = setInterval(refreshOpenGroup, GROUP_CHECK_MS, false);
  const unsubscribes = [
    subscribeImTransportResync((reason) => request(reason === 'connected')),
    appState.subscribe((status) => {
      if (status !== 'active' || !isImReady(userId)) return;
      invalidateAllImPrivateBlocks();
      prewarmImPrivateBlocks(userId);
      request(true);
    }),
  ];
  request(true);
  return () => {
    clearTimeout(timer);
    clearInterval(groupCheck);
    for (const unsubscribe of unsubscribes) unsubscribe();
  };
}

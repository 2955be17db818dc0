/*
 * Brings together the microphone queue of a live room, its moderation and the polling that feeds
 * them. The queue and moderation are built once per scope and share the queue's store; the hook
 * renders from that store and from the cohost state. Two polls load the user's own request and,
 * for managers, the whole queue, at periods that follow from the state just loaded. Each relevant
 * change then calls settle() on the queue, and moderation can ask for a reload of the second poll.
 */
import { useEffect, useSyncExternalStore } from 'react';
import * as microphones from '@/im/requests/live/microphones';
import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedObject } from '@/im/session/useScopedObject';
import { appState } from '@/platform/app-state/appState';
import { getNativeLiveCohostState, subscribeNativeLiveCohost } from '../media/liveCohostState';
import { expectNativeLivePeer } from '../media/livePeers';
import * as liveSession from '../media/liveSession';
import { LiveMicQueue } from './LiveMicQueue';
import { readLiveHosts } from './liveHosts';
import { MicModeration } from './MicModeration';
import type { MicQueueInput } from './micPorts';
import { ownRequestPeriod, queuePeriod } from './micQueueState';

/**
 * isActive is left out because the hook works it out itself from enabled, focus and the app's
 * state.
 */
interface NativeLiveMicInput extends Omit<MicQueueInput, 'isActive'> {
  readonly roomId: string;
}

const isAppActive = () => appState.current() === 'active';

/** The room's microphone: asking for it, speaking, and for managers the whole queue. */
export function useNativeLiveMic(input: NativeLiveMicInput) {
  const { roomId, enabled, canManage } = input;
  const isCurrent = useNativeImOperationScope(`live-mic:${roomId}`);
  const isFocused = useNativeImSceneFocus();
  const isInFront = useSyncExternalStore(appState.subscribe, isAppActive);
  const isActive = enabled && isFocused && isInFront;
  const latest = useLatest(() => ({ ...input, isActive }));
  // While disabled the scope is null instead of isCurrent, yet queue and moderation are still
  // there for the hooks below.
  const { queue, moderation, setReload } = useScopedObject(enabled ? isCurrent : null, () =>
    createQueue(roomId, isCurrent, latest),
  );
  const state = useSyncExternalStore(queue.subscribe, queue.getState);
  const cohost = useSyncExternalStore(subscribeNativeLiveCohost, getNativeLiveCohostState);
  // The effect does nothing but return its cleanup: end() runs when another queue takes over or on
  // unmount.
  useEffect(() => () => queue.end(), [queue]);

  useNativeLivePolling({
    roomId,
    scopeKey: 'own',
    enabled: isActive,
    intervalMs: ownRequestPeriod(state.ownRequest),
    operation: 'native_im_live_mic_state',
    // The period follows the request: 3 seconds while it is pending, 5 once approved or invited,
    // otherwise 10.
    load: (isValid) => queue.loadOwn(isValid),
  });
  // Stops for those who don't manage the room. The returned function is what moderation calls to
  // load the queue again.
  const reload = useNativeLivePolling({
    roomId,
    scopeKey: 'queue',
    enabled: isActive && canManage,
    intervalMs: queuePeriod(state),
    operation: 'native_im_live_mic_manager_state',
    load: (isValid, isForced) => moderation.load(isValid, isForced),
  });
  // createQueue runs before this poll exists, so its reload is filled in afterwards, and again
  // whenever the function changes.
  useEffect(() => setReload(reload), [setReload, reload]);
  useEffect(() => {
    // Whoever manages no longer sees nobody's requests; their own stays.
    if (!canManage) queue.showQueue({ requests: [], hosts: [] });
  }, [queue, canManage]);

  // settle() is called after the first render and after a change in any of the values listed, so
  // it has to cope with calls that bring nothing new. The whole state is among them, which is how
  // a grown retryTick leads to another try.
  const { audienceJoined, microphoneEnabled, creatorUserId } = input;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them may let somebody speak
  useEffect(
    () => queue.settle(),
    [queue, state, cohost, isActive, audienceJoined, microphoneEnabled, creatorUserId],
  );

  const { ownRequest, requests, hosts, isBusy, isModerating } = state;
  // The cohost state isn't asked for by room, so connected compares its roomId too: speaking in
  // another room doesn't count here. busy joins the user's own steps with those of moderation.
  return {
    request: queue.request,
    respondInvitation: queue.respondInvitation,
    disconnect: queue.disconnect,
    review: moderation.review,
    disconnectHost: moderation.disconnectHost,
    clearQueue: moderation.clearQueue,
    setMemberMicrophoneMuted: moderation.setMemberMicrophoneMuted,
    requests,
    hosts,
    ownRequest,
    connected: cohost.roomId === roomId && cohost.connected,
    busy: isBusy || isModerating,
    microphoneLocked: ownRequest?.microphoneMuted === true,
  };
}

function createQueue(roomId: string, isCurrent: () => boolean, latest: () => MicQueueInput) {
  // Does nothing until setReload replaces it. Moderation gets an arrow function that reads this
  // variable at each call; passing reload itself would tie it to the empty one for good.
  let reload = async () => {};
  const queue = new LiveMicQueue(roomId, {
    isCurrent,
    input: latest,
    service: microphones,
    readHosts: readLiveHosts,
    askPermissions: requestMediaCapturePermissions,
    cohost: getNativeLiveCohostState,
    expectPeer: expectNativeLivePeer,
    media: liveSession,
  });
  return {
    queue,
    moderation: new MicModeration(queue, () => reload()),
    setReload: (next: () => Promise<void>) => {
      reload = next;
    },
  };
}

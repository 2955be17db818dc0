/*
 * Ties a LiveBroadcast to the room's screen: the hook obtains it for the current scope, renders
 * from its state and hands its actions out. Its ports read the newest options at the moment of
 * use, so one object can serve many renders without acting on old values. The mode it reports as
 * published is passed to the recovery hook, which watches the broadcast from then on.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { prepareImLiveRoom, updateImLiveBroadcastState } from '@/im/requests/live/rooms';
import { requestMediaCapturePermissions } from '@/im/rtc/background/capturePermissions';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { connectImEngine, type ImEnginePayload } from '@/im/transport/engine';
import * as liveSession from '../media/liveSession';
import type { BroadcastChoices, BroadcastScreen } from './broadcastPorts';
import { LiveBroadcast } from './LiveBroadcast';
import { useNativeLiveBroadcastRecovery } from './useNativeLiveBroadcastRecovery';

interface NativeLiveBroadcastOptions extends BroadcastChoices, BroadcastScreen {
  readonly roomId: string;
  readonly canHost: boolean;
  /** The room is on air, as its screen sees it. */
  readonly broadcastActive: boolean;
  /**
   * Null counts as signed out, and messaging is then not connected.
   */
  readonly payload: ImEnginePayload | null;
  readonly joinComments: () => Promise<unknown>;
  readonly onStarted: (mode: ImLiveBroadcastMode) => void;
}

/** The host's preview and start. Whoever goes, or may host no longer, leaves the room. */
export function useNativeLiveBroadcast(options: NativeLiveBroadcastOptions) {
  const { roomId, canHost } = options;
  const isCurrent = useNativeImOperationScope(`live-start:${roomId}`);
  const isFocused = useNativeImSceneFocus();
  // The scene's focus is merged into the options, so that the ports get everything from a single
  // reading.
  const latest = useLatest(() => ({ ...options, isFocused }));
  // The scope is another function for each user, session and room.
  const broadcast = useScopedObject(canHost ? isCurrent : null, () =>
    createBroadcast(roomId, canHost ? isCurrent : () => false, latest),
  );
  const state = useSyncExternalStore(broadcast.subscribe, broadcast.getState);
  // The cleanup runs when the screen goes, when the right to host is lost and when another
  // broadcast object takes over. It holds the object it was made with, so the old one is ended,
  // not its successor. Without the right to host there is nothing to end.
  useEffect(() => (canHost ? () => broadcast.end() : undefined), [broadcast, canHost]);

  useNativeLiveBroadcastRecovery({
    ...options,
    enabled: canHost && options.broadcastActive,
    publishedMode: state.publishedMode,
    isCurrent,
  });
  return {
    starting: state.starting,
    videoPreviewReady: state.videoPreviewReady,
    prepareVideoPreview: broadcast.prepareVideoPreview,
    cancelVideoPreview: broadcast.cancelVideoPreview,
    startBroadcast: broadcast.startBroadcast,
  };
}

/**
 * Takes the options as a function, because the object outlives the render that creates it; values
 * copied here would stay as they were on that render.
 */
function createBroadcast(
  roomId: string,
  isCurrent: () => boolean,
  latest: () => NativeLiveBroadcastOptions & { readonly isFocused: boolean },
): LiveBroadcast {
  return new LiveBroadcast(roomId, {
    isCurrent,
    isFocused: () => latest().isFocused,
    choices: latest,
    screen: latest,
    // Wrapped rather than passed on, so that the callback of the newest render is called.
    onStarted: (mode) => latest().onStarted(mode),
    media: liveSession,
    askPermissions: requestMediaCapturePermissions,
    prepareRoom: () => prepareImLiveRoom(roomId),
    isSignedIn: () => latest().payload !== null,
    connectMessaging: async () => {
      // Looked up when the connection is wanted, since the payload may have come or gone after the
      // object was made. Without one, the step resolves without connecting.
      const { payload } = latest();
      if (payload) await connectImEngine(payload);
    },
    joinComments: () => latest().joinComments(),
    // The state is fixed to "live" here; this port announces a start and no other change.
    announce: (mode) => updateImLiveBroadcastState(roomId, 'live', mode),
  });
}

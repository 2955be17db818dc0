/*
 * Keeps a BroadcastRecovery looking after what this device has on air. The first effect creates it
 * and sets off its looks by timer, by the app's return to the foreground and by changes of the
 * live room; the second asks for a look at once. They share the object through a small holder, and
 * the second relies on running after the first.
 */
import { useEffect, useState } from 'react';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { getImLiveRoomAccess } from '@/im/requests/live/rooms';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useLatest } from '@/im/session/useLatest';
import { appState } from '@/platform/app-state/appState';
import { subscribeNativeLiveRoom } from '../media/liveRoomSnapshot';
import * as liveSession from '../media/liveSession';
import { BroadcastRecovery } from './BroadcastRecovery';
import type { BroadcastChoices, BroadcastScreen } from './broadcastPorts';

interface BroadcastRecoveryOptions extends BroadcastChoices, BroadcastScreen {
  readonly roomId: string;
  readonly enabled: boolean;
  /** Null while this device has nothing on air. */
  readonly publishedMode: ImLiveBroadcastMode | null;
  readonly isCurrent: () => boolean;
}

/**
 * 15,000 ms, so about four timed looks a minute, besides those set off by events.
 */
const LOOK_MS = 15_000;

/** Watches a broadcast of this device for as long as it is wanted. */
export function useNativeLiveBroadcastRecovery(options: BroadcastRecoveryOptions): void {
  const { roomId, enabled, publishedMode } = options;
  const isFocused = useNativeImSceneFocus();
  const latest = useLatest(() => options);
  const isArmed = enabled && publishedMode !== null;
  // The holder stays the same object across renders, and writing to it causes none. The first
  // effect fills and empties it, the second reads it.
  const [armed] = useState<{ recovery?: BroadcastRecovery }>({});

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of mode begins anew.
  useEffect(() => {
    if (!isArmed) return;
    let isDisposed = false;
    const recovery = new BroadcastRecovery(roomId, {
      // The options alone can't tell an old recovery from its successor, as both read the newest
      // ones. The disposed flag belongs to this run of the effect and rules the old one out.
      isCurrent: () => !isDisposed && latest().enabled && latest().isCurrent(),
      isInFront: () => appState.current() === 'active',
      choices: latest,
      screen: latest,
      readRoom: () => getImLiveRoomAccess(roomId),
      media: liveSession,
    });
    armed.recovery = recovery;
    const timer = setInterval(recovery.look, LOOK_MS);
    const stops = [
      appState.subscribe(() => {
        if (appState.current() === 'active') void recovery.look();
      }),
      subscribeNativeLiveRoom(() => void recovery.look()),
    ];
    return () => {
      // A look may still be waiting for an answer when the cleanup runs; this makes its next check
      // of isCurrent fail, which clearing the timer alone would not.
      isDisposed = true;
      armed.recovery = undefined;
      clearInterval(timer);
      for (const stop of stops) stop();
    };
  }, [armed, latest, isArmed, publishedMode, roomId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever comes back, or has just gone on air, looks at once.
  useEffect(() => {
    // Effects run in the order they are declared, so a recovery armed in the same pass is already
    // in the holder. While nothing is armed, the holder is empty and this does nothing.
    if (isFocused && appState.current() === 'active') void armed.recovery?.look();
  }, [armed, isFocused, isArmed, publishedMode, roomId]);
}

/*
 * Beats for the host's lease for as long as it is enabled: at once, on a timer and whenever the
 * app becomes active. When another part keeps the lease, the triggers stay in place but send
 * nothing.
 */
import { useEffect } from 'react';
import { heartbeatImLiveRoom } from '@/im/requests/live/rooms';
import { useLatest } from '@/im/session/useLatest';
import { appState } from '@/platform/app-state/appState';
import { stopNativeLiveBroadcast } from '../media/liveSession';
import { createHostHeartbeat, NATIVE_LIVE_HOST_HEARTBEAT_MS } from './hostHeartbeat';

/** Keeps the host's lease on the room while nobody else does. */
export function useNativeLiveHostHeartbeat(
  roomId: string,
  enabled: boolean,
  onLeaseLost: () => void,
  nativeHeartbeatEnabled = false,
): void {
  const loseLease = useLatest(onLeaseLost);
  // Asked before each beat, so a change of the flag takes effect without restarting the timer.
  const isKeptElsewhere = useLatest(() => nativeHeartbeatEnabled);
  useEffect(() => {
    if (!enabled) return;
    const heartbeat = createHostHeartbeat(roomId, {
      beat: () => heartbeatImLiveRoom(roomId),
      stopBroadcast: () => stopNativeLiveBroadcast(roomId),
      onLeaseLost: loseLease,
    });
    const beat = () => {
      if (!isKeptElsewhere()) void heartbeat.beat();
    };
    // Without this, the first beat would come only after 20 seconds.
    beat();
    const timer = setInterval(beat, NATIVE_LIVE_HOST_HEARTBEAT_MS);
    const unsubscribe = appState.subscribe((status) => {
      if (status === 'active') beat();
    });
    return () => {
      // Clearing the timer doesn't reach a beat under way; stopping the heartbeat keeps its late
      // answer from ending the broadcast.
      heartbeat.stop();
      clearInterval(timer);
      unsubscribe();
    };
  }, [roomId, enabled, loseLease, isKeptElsewhere]);
}

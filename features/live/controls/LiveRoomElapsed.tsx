/*
 * Shows a room's running time, redrawn by a one-second timer that exists only while the room's
 * clock runs and the app is active. Each tick stores the current time, elapsedTime makes the text
 * from it, and an empty result draws nothing.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { elapsedTime, isClockRunning } from './elapsedTime';

/**
 * Gives a boolean, so a change between two inactive states causes no render.
 */
const isAppActive = () => appState.current() === 'active';

/** How long the room has been on air. It stands still behind other apps. */
export function LiveRoomElapsed({ room, color }: { room: ImLiveRoomAccess; color: string }) {
  const t = useT();
  const [now, setNow] = useState(() => clock.now());
  const isInFront = useSyncExternalStore(appState.subscribe, isAppActive);
  const isRunning = isClockRunning(room) && isInFront;
  const { id, startedAt } = room;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another room shows its own time at once
  useEffect(() => {
    if (!isRunning) return;
    const tick = () => setNow(clock.now());
    // Ticks at once, so the time is right on return to the app instead of a second later.
    tick();
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [isRunning, id, startedAt]);
  const duration = elapsedTime(room, now);
  return duration ? (
    <Text
      size="xs"
      accessibilityLabel={t('social.liveElapsedTime', { duration })}
      style={{ color, fontVariant: ['tabular-nums'] }}
    >
      {duration}
    </Text>
  ) : null;
}

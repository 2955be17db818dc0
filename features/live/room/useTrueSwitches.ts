import { useEffect } from 'react';
import type { RoomScreen } from './RoomScreen';
import type { useOwnMedia } from './useOwnMedia';

/** Microphone and camera also go off by themselves: behind another app, or by a moderator. */
export function useTrueSwitches(
  screen: RoomScreen,
  { publishing, sent }: Pick<ReturnType<typeof useOwnMedia>, 'publishing' | 'sent'>,
  isPreviewing: boolean,
): void {
  const audio = sent?.audio;
  const video = sent?.video;
  useEffect(() => {
    if (audio === undefined || video === undefined) return;
    if (publishing) screen.follow({ audio, video });
    // There the microphone is only a choice.
    else if (isPreviewing) screen.setCameraEnabled(video);
  }, [screen, publishing, audio, video, isPreviewing]);
}

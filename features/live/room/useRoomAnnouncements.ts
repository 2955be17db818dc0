import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveStage';
import { useEffect, useRef } from 'react';
import { announce } from '@/platform/screen-reader/announce';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import type { LiveRoomController } from './useLiveRoom';

/** Tells screen readers whether the room hears the user, and who asks a manager for the microphone. */
export function useRoomAnnouncements({ own, mic }: Pick<LiveRoomController, 'own' | 'mic'>): void {
  const state = ownMicrophone(own);
  const told = useRef<MessageKey>('social.liveAudienceState');
  useEffect(() => {
    if (!state || state === told.current) return;
    told.current = state;
    announce(`${t('social.liveSeatSelf')} · ${t(state)}`);
  }, [state]);

  const { requests } = mic;
  const known = useRef<ReadonlySet<unknown>>(new Set());
  useEffect(() => {
    const pending = requests.filter(({ status }) => status === 'pending').map(({ id }) => id);
    const isNew = pending.some((id) => !known.current.has(id));
    known.current = new Set(pending);
    if (isNew) announce(t('social.liveQueueTitle', { count: pending.length }));
  }, [requests]);
}

/** Null while the connection is away: it brings the microphone back as it was. */
function ownMicrophone({ isSpeaker, publishing, sent }: LiveRoomController['own']) {
  if (!isSpeaker) return 'social.liveAudienceState';
  if (!publishing) return null;
  return sent?.audio ? 'social.liveMicOpenState' : 'social.liveMutedState';
}

/*
 * Shows one live event with the actions that its state and the user's rights allow. The card only
 * opens the room itself; interest, rescheduling and closing are left to the callbacks of its
 * owner, which also says when it is busy.
 */
import { router } from 'expo-router';
import type { CommunityLiveEvent } from '@/im/model/topics/communityLiveEvents';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { CommunityCard } from '../../groups/CommunityCard';
import { CommunityRow } from '../../groups/CommunityRow';

interface LiveEventCardProps {
  event: CommunityLiveEvent;
  busy: boolean;
  onInterest: () => void;
  onReschedule: () => void;
  onClose: () => void;
}

/**
 * The waiting text appears only for an event without a start time; with one, the card shows that
 * time instead.
 */
const STATUS_KEYS = {
  waiting: 'community.eventWaiting',
  live: 'community.eventLive',
  ended: 'community.eventEnded',
} as const;

export function LiveEventCard(props: LiveEventCardProps) {
  const { event, busy, onInterest, onReschedule, onClose } = props;
  const { room, interested, canCancel } = event;
  const t = useT();
  const language = useLanguage();
  // Rescheduling needs a host and an event that still waits. Closing needs canCancel and is
  // offered until the event has ended, worded as cancelling while it waits and as ending
  // afterwards. An ended event therefore keeps no buttons.
  const isWaiting = room.broadcastStatus === 'waiting';
  const isOver = room.broadcastStatus === 'ended';
  return (
    <CommunityCard>
      <CommunityRow
        title={room.name}
        description={
          room.scheduledAt && isWaiting
            ? t('community.eventScheduled', {
                time: new Date(room.scheduledAt).toLocaleString(language),
              })
            : t(STATUS_KEYS[room.broadcastStatus])
        }
      />
      {isOver ? null : (
        <>
          <AppButton
            text={t('community.joinEvent')}
            onPress={() =>
              router.push({ pathname: '/im/live/[roomId]', params: { roomId: room.id } })
            }
          />
          <AppButton
            variant="outline"
            text={t(interested ? 'community.uninterest' : 'community.interest')}
            loading={busy}
            onPress={onInterest}
          />
        </>
      )}
      {room.canHost && isWaiting ? (
        <AppButton variant="outline" text={t('community.reschedule')} onPress={onReschedule} />
      ) : null}
      {canCancel && !isOver ? (
        <AppButton
          intent="danger"
          text={t(isWaiting ? 'community.cancelEvent' : 'community.endEvent')}
          loading={busy}
          onPress={onClose}
        />
      ) : null}
    </CommunityCard>
  );
}

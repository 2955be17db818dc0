/*
 * Shows the live events of a channel with the actions on them. LiveEvents loads the list, keeps
 * which event the form is open for, and passes callbacks to the cards. Following and closing an
 * event run through one task and refresh the list once they succeed; the form saves by itself and
 * reports back through onSaved. Closing asks for confirmation first.
 */
import '@/ui/i18n/messages/communityEvents';
import '@/ui/i18n/messages/messagingErrors';
import { useState } from 'react';
import type { CommunityLiveEvent } from '@/im/model/topics/communityLiveEvents';
import { IM_COMMUNITY_VOICE_ENABLED } from '@/im/requests/featureSwitches';
import { closeImLiveRoom } from '@/im/requests/live/rooms';
import {
  followCommunityLiveEvent,
  listCommunityLiveEvents,
} from '@/im/requests/topics/communityLiveEvents';
import type { CommunityOperation } from '@/im/session/topics/communityTask';
import { useCommunityList } from '@/im/session/topics/useCommunityList';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityListFooter } from '../../groups/CommunityListFooter';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { EventForm } from './EventForm';
import { LiveEventCard } from './LiveEventCard';

interface CommunityLiveChannelProps {
  channelId: string;
  canManage: boolean;
  /** A new event was left unsent: its form opens with it. */
  recoverEvent: boolean;
}

/**
 * The switch is checked outside LiveEvents, so its hooks and the list request don't run at all
 * while voice is turned off.
 */
export function CommunityLiveChannel(props: CommunityLiveChannelProps) {
  const t = useT();
  return IM_COMMUNITY_VOICE_ENABLED ? (
    <LiveEvents {...props} />
  ) : (
    <CommunityNotice message={t('social.callUnavailable')} />
  );
}

function LiveEvents({ channelId, canManage, recoverEvent }: CommunityLiveChannelProps) {
  const t = useT();
  const list = useCommunityList(
    `${channelId}:events`,
    (signal, cursor) => listCommunityLiveEvents(channelId, signal, cursor),
    ({ eventId }) => eventId,
  );
  // One task serves all the cards, so an action on one event shows each card as busy.
  const task = useCommunityTask(`${channelId}:event-actions`);
  // Null means no form, 'new' an empty one, and an event the form that changes it.
  const [target, setTarget] = useState<CommunityLiveEvent | 'new' | null>(
    recoverEvent ? 'new' : null,
  );
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // The operation's own result may be undefined, which would look like a failure. Returning true
  // marks success, and without it the list isn't read again.
  const change = async (operation: CommunityOperation<unknown>) => {
    const isDone = await task.run(async (signal) => {
      await operation(signal);
      return true;
    });
    if (isDone) await list.refresh();
  };
  const askToClose = ({ room }: CommunityLiveEvent) =>
    showNativeImConfirmation({
      title: t('community.cancelEvent'),
      message: t('community.cancelEventHint'),
      cancelLabel: t('community.cancel'),
      confirmLabel: t('community.confirm'),
      onConfirm: () => void change(() => closeImLiveRoom(room.id)),
    });
  // Both 'new' and null become undefined, which EventForm takes for a new event. The form's key is
  // built from this value, so switching from one event to another mounts a fresh form instead of
  // keeping the name and time typed for the first.
  const edited = target === 'new' ? undefined : (target ?? undefined);
  return (
    <>
      {confirmationDialog}
      {canManage ? (
        <AppButton text={t('community.createEvent')} onPress={() => setTarget('new')} />
      ) : null}
      {target ? (
        <EventForm
          key={edited?.eventId ?? 'new'}
          channelId={channelId}
          event={edited}
          onSaved={() => {
            // Closes the form at once, without waiting for the list, which then brings the saved
            // event.
            setTarget(null);
            void list.refresh();
          }}
        />
      ) : null}
      <CommunityError error={list.error} retry={list.refresh} />
      <CommunityError error={task.error} />
      {list.loaded && list.items.length === 0 ? (
        <CommunityNotice message={t('community.noEvents')} />
      ) : null}
      {list.items.map((event) => (
        <LiveEventCard
          key={event.eventId}
          event={event}
          busy={task.busy}
          onInterest={() =>
            void change((signal) =>
              followCommunityLiveEvent(channelId, event.eventId, !event.interested, signal),
            )
          }
          onReschedule={() => setTarget(event)}
          onClose={() => askToClose(event)}
        />
      ))}
      <CommunityListFooter {...list} />
    </>
  );
}

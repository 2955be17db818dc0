/*
 * Creates or changes a live event from a name and a typed start time. Saving takes the restored
 * draft if there is one, otherwise it reads the fields, and stops with an error if the time can't
 * be used. A new event goes through the draft intent with a request id, while a change is sent
 * directly. onSaved is called only after the task has succeeded.
 */
import '@/ui/i18n/messages/communityDrafts';
import '@/ui/i18n/messages/communityForms';
import '@/ui/i18n/messages/communityErrors';
import { useState } from 'react';
import { type EventDraft, isEventDraft } from '@/im/model/topics/communityDrafts';
import type { CommunityLiveEvent } from '@/im/model/topics/communityLiveEvents';
import {
  createCommunityLiveEvent,
  updateCommunityLiveEvent,
} from '@/im/requests/topics/communityLiveEvents';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import { clock } from '@/platform/clock/clock';
import { AppButton } from '@/ui/buttons/AppButton';
import { useLanguage, useT } from '@/ui/i18n/t';
import { CommunityCard } from '../../groups/CommunityCard';
import { CommunityError } from '../../groups/CommunityError';
import { CommunityField } from '../../groups/CommunityField';
import { CommunityNotice } from '../../groups/CommunityNotice';
import { useCommunityDraft } from '../../groups/useCommunityDraft';
import { useCommunityDraftGuard } from '../../groups/useCommunityDraftGuard';
import { PendingDraft, UnreadableDraft } from '../forms/DraftRecovery';
import { parseCommunitySchedule } from './communitySchedule';

interface EventFormProps {
  channelId: string;
  /** Left out for a new one. */
  event?: CommunityLiveEvent;
  onSaved: () => void;
}

const MIN_NAME = 2;
const MAX_NAME = 40;
/**
 * Fits a full entry such as "2025-03-01 16:00": ten characters for the date, a space and five for
 * the time.
 */
const SCHEDULE_LENGTH = 16;

export function EventForm({ channelId, event, onSaved }: EventFormProps) {
  const t = useT();
  const language = useLanguage();
  const startName = event?.room.name ?? '';
  const [name, setName] = useState(startName);
  /** Null until the user touches it. */
  const [schedule, setSchedule] = useState<string | null>(null);
  const intent = useCommunityDraft(
    event ? `event-edit:${event.eventId}` : `event:${channelId}`,
    isEventDraft,
    (draft) => setName(draft.name),
  );
  const task = useCommunityTask(`${channelId}:event-form`);
  // Any typing in the schedule counts, even if it is emptied again, as it is then no longer null.
  const isDirty = name !== startName || schedule !== null;
  const guard = useCommunityDraftGuard(isDirty, intent.pending, intent.mayLeave);
  if (!event && !intent.available) return <CommunityNotice message={t('community.unavailable')} />;

  const { restored } = intent;
  // The time to show above the field: that of a restored draft, else that of the event as long as
  // the schedule is untouched. Once the user types, the old time disappears, since it would no
  // longer be what gets saved.
  const known = restored ? restored.scheduledAt : schedule === null && event?.room.scheduledAt;
  const isReady = event !== undefined || intent.ready;
  // A pending draft locks the fields, because it is sent again as it was and edits wouldn't reach
  // it.
  const isEditable = !task.busy && !intent.pending && isReady;

  // Returns true since task.run must yield something truthy for save to know that it went well.
  const write = async (draft: EventDraft, signal: AbortSignal): Promise<true> => {
    if (event) await updateCommunityLiveEvent(channelId, event.eventId, draft, signal);
    else {
      await intent.execute(draft, (requestId) =>
        createCommunityLiveEvent(channelId, { ...draft, requestId }, signal),
      );
    }
    return true;
  };
  // Undefined stands for a time that can't be used, null for no time. An untouched schedule keeps
  // the event's start; one that was typed and then emptied gives null; "2025-02-30 16:00" gives
  // undefined, and so no draft at all.
  const readDraft = (): EventDraft | undefined => {
    const scheduledAt =
      schedule === null
        ? (event?.room.scheduledAt ?? null)
        : parseCommunitySchedule(schedule, clock.now());
    return scheduledAt === undefined ? undefined : { name: name.trim(), scheduledAt };
  };
  const save = async () => {
    // The restored draft already holds an ISO time, so it skips the parsing and the check against
    // the clock.
    const draft = restored ?? readDraft();
    if (!draft) task.setError('community.scheduleInvalid');
    else if (await task.run((signal) => write(draft, signal))) onSaved();
  };
  return (
    <CommunityCard>
      {guard.dialog}
      <UnreadableDraft intent={intent} task={task} />
      <CommunityField
        label={t('community.eventName')}
        value={name}
        maxLength={MAX_NAME}
        editable={isEditable}
        onChangeText={setName}
      />
      {known ? (
        <CommunityNotice
          message={t('community.eventScheduled', {
            time: new Date(known).toLocaleString(language),
          })}
        />
      ) : null}
      <CommunityField
        label={t('community.eventSchedule')}
        value={schedule ?? ''}
        maxLength={SCHEDULE_LENGTH}
        editable={isEditable}
        onChangeText={setSchedule}
      />
      <CommunityError error={task.error} />
      <PendingDraft intent={intent} task={task} />
      <AppButton
        text={t(intent.pending ? 'community.retryOriginal' : 'community.save')}
        loading={task.busy}
        disabled={!isReady || name.trim().length < MIN_NAME}
        onPress={() => void save()}
      />
    </CommunityCard>
  );
}

/*
 * Adds the rows that SecurityEventCard shows only in its detailed form. Their labels depend on who
 * caused the record, which describeEventSource works out; it gets true here because these rows
 * belong to the details. The device and session of an administrator are labelled as the actor's,
 * so nobody takes them for the user's own.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { SecurityNote } from '../kit/SecurityNote';
import { SecurityValue } from '../kit/SecurityValue';
import { useCodeName } from '../kit/useCodeName';
import type { SecurityEvent } from '../records/securityEvent';
import { describeEventSource } from './describeEventSource';

/**
 * The const assertion keeps the exact strings, which would otherwise widen to string and no longer
 * fit a message key.
 */
const DEVICE_LABELS = {
  os: 'accountSecurity.os',
  model: 'accountSecurity.model',
  version: 'accountSecurity.version',
  build: 'accountSecurity.build',
} as const;

/**
 * Needs the same four names as the labels above, because the rows read whichever set was picked.
 */
const RECORDED_DEVICE_LABELS = {
  os: 'accountSecurity.osRecorded',
  model: 'accountSecurity.modelRecorded',
  version: 'accountSecurity.versionRecorded',
  build: 'accountSecurity.buildRecorded',
} as const;

/** What only the details of a record show. */
export function EventFacts({ event }: { event: SecurityEvent }) {
  const t = useT();
  const nameOf = useCodeName();
  const { isAdmin, isAttempt, texts } = describeEventSource(event, true);
  // An attempt changes the labels of all four rows at once, while the values come from the same
  // fields either way.
  const labels = isAttempt ? RECORDED_DEVICE_LABELS : DEVICE_LABELS;
  return (
    <>
      <SecurityValue
        label={t(isAdmin ? 'accountSecurity.actorDevice' : 'accountSecurity.device')}
        value={event.deviceId}
        selectable
      />
      <SecurityValue
        label={t(isAdmin ? 'accountSecurity.actorSession' : 'accountSecurity.session')}
        value={event.sessionId}
        selectable
      />
      <SecurityValue label={t(labels.os)} value={event.os} />
      <SecurityValue label={t(labels.model)} value={event.model} />
      <SecurityValue label={t(labels.version)} value={event.appVersion} />
      <SecurityValue label={t(labels.build)} value={event.appBuild} />
      <SecurityValue
        label={t('accountSecurity.authMethod')}
        value={nameOf('accountSecurity.auth_', event.authMethod)}
      />
      <SecurityValue label={t('accountSecurity.userAgent')} value={event.userAgent} selectable />
      <SecurityValue label={t('accountSecurity.target')} value={event.targetId} selectable />
      <SecurityValue label={t('accountSecurity.disposition')} value={event.disposition} />
      <SecurityNote isMuted>{t(texts.metadata)}</SecurityNote>
    </>
  );
}

/*
 * Shows one record as a section, briefly for lists or with all details. Both forms share most
 * rows, and the detailed one has EventFacts in place of the short device summary.
 * describeEventSource picks the texts for the marks, the address and the metadata, so the wording
 * fits whoever caused the record. Which buttons appear depends on the callbacks that are passed.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityCodes';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { formatSecurityTime } from '../kit/formatSecurityTime';
import { SecurityMark } from '../kit/SecurityMark';
import { SecurityNote } from '../kit/SecurityNote';
import { SecuritySection } from '../kit/SecuritySection';
import { SecurityValue } from '../kit/SecurityValue';
import { useCodeName } from '../kit/useCodeName';
import type { SecurityEvent } from '../records/securityEvent';
import { describeEventSource } from './describeEventSource';
import { EventFacts } from './EventFacts';

interface SecurityEventCardProps {
  event: SecurityEvent;
  /**
   * Disables the buttons but leaves them in place.
   */
  busy: boolean;
  /** Everything that is known of it. */
  detail?: boolean;
  /**
   * EventList passes it and EventDetail doesn't, so the details offer no button that leads to
   * themselves.
   */
  onDetail?: () => void;
  /**
   * The button also needs a record that isn't read yet. Once it is read, a note takes its place,
   * with or without this callback.
   */
  onRead?: () => void;
}

/** Something that happened to the account: a sign-in, or a change of who may use it. */
export function SecurityEventCard(props: SecurityEventCardProps) {
  const { event, busy, detail = false, onDetail, onRead } = props;
  const t = useT();
  // A code that has no message comes out unchanged: the test expects SOMETHING_NEW to appear as it
  // is.
  const nameOf = useCodeName();
  // For an administrator both marks are dropped even if the record has the flags set. With
  // currentDevice true, the role platform_admin gives no mark, while credential_attempt gives the
  // more cautious one.
  const { isAdmin, texts } = describeEventSource(event, detail);
  const kind = nameOf('accountSecurity.kind_', event.kind);
  // The record uses the word unknown for a place that isn't known. It is replaced by null, so the
  // raw word never gets to the row.
  const isPlaceKnown = event.location !== 'unknown';
  return (
    <SecuritySection title={`${kind} · ${nameOf('accountSecurity.result_', event.result)}`}>
      {event.actorRole ? (
        <SecurityValue
          label={t('accountSecurity.actorRole')}
          value={nameOf('accountSecurity.actor_', event.actorRole)}
        />
      ) : null}
      {isAdmin ? (
        <SecurityNote isMuted>{t('accountSecurity.adminSourceNotice')}</SecurityNote>
      ) : null}
      {event.targetDeviceId ? (
        <SecurityValue
          label={t('accountSecurity.affectedDevice')}
          value={event.targetDeviceId}
          selectable
        />
      ) : null}
      {event.currentDevice && !isAdmin ? <SecurityMark>{t(texts.ownDevice)}</SecurityMark> : null}
      {event.currentSession && !isAdmin ? <SecurityMark>{t(texts.ownSession)}</SecurityMark> : null}
      {detail ? null : <DeviceSummary event={event} />}
      <SecurityNote isMuted>{t(texts.metadata)}</SecurityNote>
      <SecurityValue label={t('accountSecurity.time')} value={formatSecurityTime(event.at)} />
      <SecurityValue
        label={t('accountSecurity.reasons')}
        value={nameOf('accountSecurity.reason_', event.reason)}
      />
      <SecurityValue label={t(texts.ip)} value={event.ip} selectable />
      <SecurityValue
        label={t('accountSecurity.ipSource')}
        value={nameOf('accountSecurity.ip_', event.ipSource)}
      />
      <SecurityValue
        label={t('accountSecurity.geography')}
        value={isPlaceKnown ? event.location : null}
      />
      {detail ? <EventFacts event={event} /> : null}
      {onDetail ? (
        <AppButton
          variant="outline"
          text={t('accountSecurity.serverDetails')}
          disabled={busy}
          onPress={onDetail}
        />
      ) : null}
      {onRead && !event.read ? (
        <AppButton
          variant="outline"
          text={t('accountSecurity.ack')}
          disabled={busy}
          onPress={onRead}
        />
      ) : null}
      {event.read ? <SecurityNote>{t('accountSecurity.readOnDevice')}</SecurityNote> : null}
    </SecuritySection>
  );
}

/**
 * Empty strings count as missing here, as well as undefined. A record with the model Phone, the
 * system Android 16, the version 2.6.0 and no build keeps the first three and gets the text for
 * unknown only as its build.
 */
function DeviceSummary({ event }: { event: SecurityEvent }) {
  const t = useT();
  const unknown = t('accountSecurity.unknown');
  return (
    <SecurityNote isMuted>
      {t('accountSecurity.deviceSummary', {
        model: event.model || unknown,
        os: event.os || unknown,
        version: event.appVersion || unknown,
        build: event.appBuild || unknown,
      })}
    </SecurityNote>
  );
}

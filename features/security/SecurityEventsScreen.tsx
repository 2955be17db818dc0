/*
 * Shows the events of the messaging account with their unread count, or one opened record in place
 * of the list. Events are loaded when the round changes, and both the list and the open record can
 * mark an event as read through the same ackEvent call. The count comes from the overview, not
 * from the length of the loaded page.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityNotice';
import { useEffect } from 'react';
import { useT } from '@/ui/i18n/t';
import { SecurityNote } from './kit/SecurityNote';
import { SecurityPage } from './kit/SecurityPage';
import { useListRound } from './kit/useListRound';
import { EventDetail } from './pages/EventDetail';
import { EventList } from './pages/EventList';
import { useOpenEvent } from './pages/useOpenEvent';
import { useAccountSecurityController } from './useAccountSecurityController';

/** What happened to the messaging account, until its owner has read it. */
export function SecurityEventsScreen() {
  const t = useT();
  const { overview, events, loading, error, refresh, loadEvents, ackEvent } =
    useAccountSecurityController();
  const round = useListRound();
  const record = useOpenEvent();
  // While round is null nothing is loaded, and the page's own refresh asks for the account
  // instead.
  useEffect(() => {
    if (round !== null) void loadEvents();
  }, [round, loadEvents]);

  // Only a null or undefined count becomes the word for unknown; a count of 0 is shown as 0.
  const count = overview?.unread ?? t('accountSecurity.unknown');
  const read = (id: number) => void ackEvent(id);
  return (
    <SecurityPage
      title={t('accountSecurity.events')}
      loading={loading}
      error={error}
      onRefresh={() => void (round === null ? refresh() : loadEvents())}
    >
      <SecurityNote>{t('accountSecurity.unread', { count })}</SecurityNote>
      {record.isOpen ? (
        <EventDetail event={record.event} onBack={record.close} onRead={read} />
      ) : (
        <EventList
          page={events}
          onDetail={record.open}
          onRead={read}
          onMore={(cursor) => void loadEvents(cursor)}
        />
      )}
    </SecurityPage>
  );
}

/*
 * Shows a page of records as cards, with a button for the next page at the end. The page belongs
 * to the caller, while loading and busy come from the controller. The text for an empty list waits
 * until loading is over, so a first load doesn't look like an empty history.
 */
import '@/ui/i18n/messages/accountSecurity';
import { useT } from '@/ui/i18n/t';
import { MoreButton } from '../kit/MoreButton';
import { SecurityNote } from '../kit/SecurityNote';
import type { SecurityEvent } from '../records/securityEvent';
import type { SecurityListPage } from '../records/securityPage';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { SecurityEventCard } from './SecurityEventCard';

interface EventListProps {
  page: SecurityListPage<SecurityEvent>;
  onDetail: (id: number) => void;
  /**
   * Without it the cards get undefined and show no button for it.
   */
  onRead?: (id: number) => void;
  /**
   * The caller has to load by this cursor and pass the result back as page.
   */
  onMore: (cursor: string) => void;
}

export function EventList({ page, onDetail, onRead, onMore }: EventListProps) {
  const t = useT();
  const { loading, busy } = useAccountSecurityController();
  const { items, nextCursor } = page;
  return (
    <>
      {items.length === 0 && !loading ? (
        <SecurityNote>{t('accountSecurity.empty')}</SecurityNote>
      ) : null}
      {items.map((event) => (
        <SecurityEventCard
          key={event.id}
          event={event}
          busy={busy}
          onDetail={() => onDetail(event.id)}
          onRead={onRead && (() => onRead(event.id))}
        />
      ))}
      <MoreButton nextCursor={nextCursor} loading={loading} onPress={onMore} />
    </>
  );
}

/*
 * Shows one record in full below a button that leads back. The caller finds the record and passes
 * null when it has none; the text then depends on whether the controller is still loading. The way
 * back is there in both cases.
 */
import '@/ui/i18n/messages/accountSecurity';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SecurityNote } from '../kit/SecurityNote';
import type { SecurityEvent } from '../records/securityEvent';
import { useAccountSecurityController } from '../useAccountSecurityController';
import { SecurityEventCard } from './SecurityEventCard';

interface EventDetailProps {
  event: SecurityEvent | null;
  onBack: () => void;
  /**
   * When it is left out, the card gets undefined instead of a function and shows no button for it.
   */
  onRead?: (id: number) => void;
}

/** Takes the place of the list that the record is from. */
export function EventDetail({ event, onBack, onRead }: EventDetailProps) {
  const t = useT();
  const { loading, busy } = useAccountSecurityController();
  return (
    <>
      <AppButton variant="ghost" text={t('common.back')} onPress={onBack} />
      {event ? (
        <SecurityEventCard
          event={event}
          busy={busy}
          detail
          onRead={onRead && (() => onRead(event.id))}
        />
      ) : (
        <SecurityNote>
          {loading ? t('common.loading') : t('accountSecurity.eventUnavailable')}
        </SecurityNote>
      )}
    </>
  );
}

import { router } from 'expo-router';
import { useState } from 'react';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import type { TicketBoxOpeningState } from './createTicketBoxOpening';
import { TicketBoxCard } from './TicketBoxCard';
import { useTicketBoxOpening } from './useTicketBox';
import { WorkingRow } from './WorkingRow';

/** One box: what is in it, and what its owner can do with it. */
export function BoxContent({ funds, boxNo }: { funds: TicketFunds; boxNo: string }) {
  const t = useT();
  const opening = useTicketBoxOpening(funds, boxNo);
  const { phase, pendingId, result, busy, canSubmit } = opening;
  const [isAsking, ask] = useState(false);
  if (isAsking && !canSubmit) ask(false);
  // While the box is read again, it stays in sight as it was.
  const [known, setKnown] = useState(result);
  if (result && result !== known) setKnown(result);
  const box = (busy ? known : result)?.box;
  const note = noteKey(opening);
  const openTransfer = () => router.push({ pathname: '/ticket/box-transfer', params: { boxNo } });
  return (
    <>
      {box ? <TicketBoxCard box={box} /> : null}
      <Card className="gap-[12px] p-[16px]">
        {busy ? (
          <WorkingRow
            text={t(phase === 'submitting' ? 'ticketBoxes.submitting' : 'ticketBoxes.checking')}
          />
        ) : null}
        {note ? (
          <Text
            accessibilityLiveRegion="polite"
            className="text-[13px] leading-[19px] text-fg-primary"
          >
            {t(note)}
          </Text>
        ) : null}
        {canSubmit ? (
          <AppButton
            text={t(pendingId ? 'ticketBoxes.retryOpen' : 'ticketBoxes.open')}
            onPress={() => ask(true)}
          />
        ) : null}
        {phase === 'ready' ? (
          <AppButton variant="outline" text={t('ticketBoxTransfer.title')} onPress={openTransfer} />
        ) : null}
        {phase === 'transferPending' ? (
          <AppButton text={t('ticketBoxTransfer.resume')} onPress={openTransfer} />
        ) : null}
        {busy ? null : (
          <AppButton variant="ghost" text={t('ticketBoxes.check')} onPress={opening.recover} />
        )}
      </Card>
      <Text size="xs" className="text-fg-secondary">
        {t('ticketBoxes.rules')}
      </Text>
      <ConfirmModal
        title={t('ticketBoxes.confirmTitle')}
        isOpen={isAsking}
        onClose={() => ask(false)}
        onConfirm={() => {
          ask(false);
          opening.submit();
        }}
      >
        <Text selectable className="text-[14px] font-medium leading-[20px] text-fg-primary">
          {boxNo}
        </Text>
        <Text className="mt-[8px] text-[13px] leading-[19px] text-fg-secondary">
          {t('ticketBoxes.confirmBody')}
        </Text>
      </ConfirmModal>
    </>
  );
}

/** What the owner should know about the state of the box; null when the box speaks for itself. */
function noteKey({ phase, pendingId, result }: TicketBoxOpeningState): MessageKey | null {
  switch (phase) {
    case 'transferPending':
    case 'opened':
    case 'missing':
    case 'storageError':
      return `ticketBoxes.${phase}`;
    case 'unknown':
      return pendingId ? 'ticketBoxes.unknown' : 'ticketBoxes.loadError';
    case 'ready':
      return result?.canOpen ? null : 'ticketBoxes.closed';
    default:
      return null;
  }
}

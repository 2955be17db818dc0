/*
 * Places the transfer records behind PlatformTransferGate, the same gate as the transfer screen,
 * so both follow one rule.
 */
import { TicketTransferRecordsScreen } from '@/features/ticket/TicketTransferRecordsScreen';
import { PlatformTransferGate } from '@/frame/winddown/PlatformTransferGate';

export default function TicketTransferRecordsRoute() {
  return (
    <PlatformTransferGate>
      <TicketTransferRecordsScreen />
    </PlatformTransferGate>
  );
}

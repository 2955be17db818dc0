/*
 * Places the ticket transfer screen behind PlatformTransferGate, which decides whether its child
 * is shown.
 */
import { TicketTransferScreen } from '@/features/ticket/TicketTransferScreen';
import { PlatformTransferGate } from '@/frame/winddown/PlatformTransferGate';

export default function TicketTransferRoute() {
  return (
    <PlatformTransferGate>
      <TicketTransferScreen />
    </PlatformTransferGate>
  );
}

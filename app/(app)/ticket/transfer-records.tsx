import { TicketTransferRecordsScreen } from '@/features/ticket/TicketTransferRecordsScreen';
import { PlatformTransferGate } from '@/shell/winddown/PlatformTransferGate';

export default function TicketTransferRecordsRoute() {
  return (
    <PlatformTransferGate>
      <TicketTransferRecordsScreen />
    </PlatformTransferGate>
  );
}

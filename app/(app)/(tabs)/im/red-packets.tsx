/*
 * Shows red packet receipts only where both red packets and the wallet are offered; one alone
 * isn't enough.
 */
import { OfferedPage } from '@/features/social-wallet/OfferedPage';
import { RedPacketReceiptsScreen } from '@/features/social-wallet/RedPacketReceiptsScreen';

export default function RedPacketsRoute() {
  return (
    <OfferedPage isOffered={({ redPackets, wallet }) => redPackets && wallet}>
      <RedPacketReceiptsScreen />
    </OfferedPage>
  );
}

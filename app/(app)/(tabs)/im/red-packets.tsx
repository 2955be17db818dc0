import { RedPacketReceiptsScreen } from '@/features/social-wallet/RedPacketReceiptsScreen';
import { useLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import { LeadTo } from '@/ui/navigation/LeadTo';

export default function RedPacketsRoute() {
  const { redPackets, wallet } = useLoadedImCapabilities();
  return redPackets && wallet ? <RedPacketReceiptsScreen /> : <LeadTo href="/im" />;
}

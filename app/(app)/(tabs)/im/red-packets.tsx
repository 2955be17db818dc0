import { RedPacketReceiptsScreen } from '@/features/social-wallet/RedPacketReceiptsScreen';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { LeadTo } from '@/ui/navigation/LeadTo';

export default function RedPacketsRoute() {
  const { redPackets, wallet } = useImCapabilities();
  return redPackets && wallet ? <RedPacketReceiptsScreen /> : <LeadTo href="/im" />;
}

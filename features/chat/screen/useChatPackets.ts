import { useEffect, useState } from 'react';
import type { ChatRedPacketEntries } from '../../social-wallet/ChatRedPackets';

/** What the chat offers of red packets. One that is tapped before they are ready opens once they are. */
export function useChatPackets() {
  const [packets, setPackets] = useState<ChatRedPacketEntries | null>(null);
  const [tappedId, setTappedId] = useState<string>();
  const openPacket = packets?.openPacket;

  useEffect(() => {
    if (!openPacket || tappedId === undefined) return;
    setTappedId(undefined);
    openPacket(tappedId);
  }, [openPacket, tappedId]);

  return {
    packets,
    setPackets,
    openRedPacket: setTappedId,
    forgetTap: () => setTappedId(undefined),
  };
}

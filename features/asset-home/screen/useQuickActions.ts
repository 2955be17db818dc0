/*
 * Builds the list of buttons for the on-chain view, in the order in which they are shown. Send,
 * receive and record use the caller's handlers; the transfer button navigates by itself.
 */
import { router } from 'expo-router';
import ArrowDownToLine from 'lucide-react-native/icons/arrow-down-to-line';
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import Clock from 'lucide-react-native/icons/clock';
import Send from 'lucide-react-native/icons/send';
import type { TicketAssetAction } from '@/features/ticket/TicketAssetActions';
import { useT } from '@/ui/i18n/t';
import { createGiftAction } from '../panel/platformActions';

/**
 * The whole home state fits this shape, so it can be passed as it is.
 */
interface QuickActionHandlers {
  isPlatformOpen: boolean;
  onSend: () => void;
  onReceive: () => void;
  onRecord: () => void;
}

/** What can be done with the assets on chain; moving them to the platform only while it is open. */
export function useQuickActions(handlers: QuickActionHandlers): TicketAssetAction[] {
  const { isPlatformOpen, onSend, onReceive, onRecord } = handlers;
  const t = useT();
  const platformActions = [
    createGiftAction(t),
    {
      key: 'transfer',
      label: t('home.usdtTransfer'),
      icon: ArrowLeftRight,
      onPress: () => router.push('/ticket/transfer'),
    },
  ];
  // With the platform open there are five: gift, transfer, send, receive, record. Closed, the last
  // three remain, few enough for a row of equal widths.
  return [
    ...(isPlatformOpen ? platformActions : []),
    { key: 'send', label: t('home.send'), icon: Send, onPress: onSend },
    { key: 'receive', label: t('home.receive'), icon: ArrowDownToLine, onPress: onReceive },
    { key: 'record', label: t('home.record'), icon: Clock, onPress: onRecord },
  ];
}

/*
 * Builds the shortcut buttons of the platform account, each with a translated label and a press
 * handler that pushes a route. The gift comes first and opens a web page through `inBrowser`; the
 * others come from a fixed table of in-app routes.
 */
import { router } from 'expo-router';
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import CalendarCheck from 'lucide-react-native/icons/calendar-check';
import ChartCandlestick from 'lucide-react-native/icons/chart-candlestick';
import Cpu from 'lucide-react-native/icons/cpu';
import Gift from 'lucide-react-native/icons/gift';
import Layers from 'lucide-react-native/icons/layers';
import Zap from 'lucide-react-native/icons/zap';
import type { TicketAssetAction } from '@/features/ticket/TicketAssetActions';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { Translate } from '@/ui/i18n/t';
import { inBrowser } from '@/ui/navigation/inBrowser';
import type { IconGlyph } from '@/ui/toolkit/Icon';
import { getTessamundGiftUrl } from './servicePages';

/**
 * `label` holds a message key and not a text, because the table is built once, when the module
 * loads, and no `Translate` is at hand then. Buttons appear in the order of the entries.
 */
const ACTIONS: readonly { key: string; label: MessageKey; icon: IconGlyph; route: string }[] = [
  {
    key: 'trade',
    label: 'platformAccount.actions.trade',
    icon: ChartCandlestick,
    route: '/ticket/trade',
  },
  { key: 'convert', label: 'platformAccount.actions.convert', icon: Zap, route: '/ticket/flash' },
  {
    key: 'exchange',
    label: 'platformAccount.actions.exchange',
    icon: Layers,
    route: '/ticket/swap',
  },
  {
    key: 'transfer',
    label: 'platformAccount.actions.transfer',
    icon: ArrowLeftRight,
    route: '/ticket/transfer',
  },
  {
    key: 'earn',
    label: 'platformAccount.actions.earn',
    icon: CalendarCheck,
    route: '/ticket/yield',
  },
  { key: 'spark', label: 'platformAccount.actions.spark', icon: Cpu, route: '/spark-miner' },
];

export function listPlatformActions(t: Translate): TicketAssetAction[] {
  const features = ACTIONS.map(({ key, label, icon, route }) => ({
    key,
    label: t(label),
    icon,
    // Labels are fixed when the list is built, so a change of language needs a new list.
    onPress: () => router.push(route),
  }));
  return [createGiftAction(t), ...features];
}

export function createGiftAction(t: Translate): TicketAssetAction {
  return {
    key: 'tessamund-gift',
    label: t('tessamundGift.title'),
    icon: Gift,
    // The address is worked out at the press, so it follows the environment in force at that
    // moment.
    onPress: () => router.push(inBrowser(getTessamundGiftUrl())),
  };
}

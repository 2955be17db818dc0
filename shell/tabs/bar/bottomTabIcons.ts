/*
 * Turns the server's description of a tab into a drawing in two steps: first a name is settled,
 * then the component is looked up by that name. Both steps use the same map, so a name added there
 * is at once accepted and drawn. Anything unknown ends at the circle, so neither step fails.
 */
import Box from 'lucide-react-native/icons/box';
import Circle from 'lucide-react-native/icons/circle';
import Compass from 'lucide-react-native/icons/compass';
import Ticket from 'lucide-react-native/icons/ticket';
import type { BottomTabConfig } from '@/frame/app-config/bottomTabs';
import type { IconGlyph } from '@/ui/toolkit/Icon';
import { ActivityTabGlyph, AssetTabGlyph, ProfileTabGlyph, TradeTabGlyph } from './tabGlyphs';

/** By the names that the server gives to its tabs. */
const ICONS: ReadonlyMap<string, IconGlyph> = new Map<string, IconGlyph>([
  ['wallet-minimal', AssetTabGlyph],
  ['arrow-left-right', TradeTabGlyph],
  ['chart-candlestick', TradeTabGlyph],
  ['square-arrow-left-right', TradeTabGlyph],
  ['calendar-check-2', ActivityTabGlyph],
  ['calendar-days', ActivityTabGlyph],
  ['calendar-star', ActivityTabGlyph],
  ['user-round', ProfileTabGlyph],
  ['user-cog', ProfileTabGlyph],
  ['compass', Compass],
  ['box', Box],
  ['ticket-subscription', Ticket],
]);

/** For tabs whose icon the server leaves open. */
const ICON_NAMES_BY_CODE: ReadonlyMap<string, string> = new Map([
  ['activity', 'calendar-star'],
  ['tessamund-box', 'box'],
]);

export function getBottomTabIcon(name: string): IconGlyph {
  return ICONS.get(name) ?? Circle;
}

/**
 * The tab's own icon name comes first and its code second: an unknown name with the code
 * 'activity' gives 'calendar-star'. The last resort, 'circle', is not a key of the map and reaches
 * its glyph through the fallback of getBottomTabIcon.
 */
export function resolveBottomTabIconName({ iconName, code }: BottomTabConfig): string {
  return ICONS.has(iconName) ? iconName : (ICON_NAMES_BY_CODE.get(code) ?? 'circle');
}

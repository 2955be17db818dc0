import '@/ui/i18n/messages/ticketFlashForm';
import '@/ui/i18n/messages/ticketFunds';
import '@/ui/i18n/messages/ticketMarket';
import '@/ui/i18n/messages/ticketTierChange';
import BigNumber from 'bignumber.js';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { MessageValues } from '@/ui/i18n/t';
import type { useTicketMarketSession } from '../asset-views/useTicketMarketSession';
import { formatTicketPoints } from '../yield/formatTicketPoints';
import { type ConvertibleTier, isConversionQuantity } from './conversionIntent';
import type { TicketFlashQuote } from './flashRecords';
import type { TicketConversionController } from './useTicketConversion';

/** Why the user can't confirm now. */
export interface Obstacle {
  key: MessageKey;
  values?: MessageValues;
}

interface Conditions {
  /** As it was typed. */
  text: string;
  quantity: number | null;
  /** The account is being read: its screen is in front and its user signed in. */
  enabled: boolean;
  busyWith: TicketConversionController['busyWith'];
  isAccountFailed: boolean;
  /** PTS, or Tickets of the tier. */
  available: string | undefined;
  market: ReturnType<typeof useTicketMarketSession>;
}

interface FlashConditions extends Conditions {
  quote: { data?: TicketFlashQuote; isFetching: boolean; isError: boolean };
  /** An earlier one is open. */
  isPending: boolean;
}

interface TierConditions extends Conditions {
  tier: ConvertibleTier;
}

const FLASH_TEXT = /^[1-9]\d{0,4}$/;

/** Null for anything but a whole number within the limits. */
export function parseFlashQuantity(text: string): number | null {
  return FLASH_TEXT.test(text) && isConversionQuantity(Number(text)) ? Number(text) : null;
}

/** Whoever is asked for another quantity while an exchange is open pays for both. */
export function quoteFailureKey(isPending: boolean): MessageKey {
  return isPending ? 'ticketFlashForm.blocked.pending' : 'ticketFlashForm.quoteUnavailable';
}

/** Null when Tickets can be bought; of several obstacles the first to be cleared. */
export function findFlashObstacle(conditions: FlashConditions): Obstacle | null {
  const { text, quantity, enabled, busyWith, isAccountFailed, available, quote } = conditions;
  if (text === '') return { key: 'ticketFlashForm.placeholder' };
  if (quantity === null) return { key: 'ticketTierChange.integer' };
  if (!enabled) return { key: 'ticketFunds.loading' };
  if (busyWith) return { key: `ticketFlashForm.blocked.${busyWith}` };
  if (isAccountFailed) return { key: 'ticketFunds.balanceUnavailable' };
  if (available === undefined) return { key: 'ticketFlashForm.blocked.balanceLoading' };
  const isSuspended = conditions.market.data?.session === 'suspended';
  const closed = isSuspended ? 'suspended' : 'marketClosed';
  const market = findMarketObstacle(conditions.market, `ticketFlashForm.blocked.${closed}`);
  if (market) return market;
  if (quote.isFetching) return { key: 'ticketFlashForm.blocked.quoteLoading' };
  if (quote.isError || !quote.data) return { key: quoteFailureKey(conditions.isPending) };
  const { totalPay } = quote.data;
  if (BigNumber(available).gte(totalPay)) return null;
  return {
    key: 'ticketFlashForm.blocked.insufficientBalance',
    values: { required: formatTicketPoints(totalPay), available: formatTicketPoints(available) },
  };
}

/** Null when the Tickets can be changed. */
export function findTierObstacle(conditions: TierConditions): Obstacle | null {
  const { text, quantity, enabled, busyWith, isAccountFailed, available, tier } = conditions;
  if (text === '') return { key: 'ticketTierChange.placeholder', values: { tier: tier.slice(1) } };
  if (!isConversionQuantity(quantity)) return { key: 'ticketTierChange.integer' };
  if (!enabled) return { key: 'ticketFunds.loading' };
  if (busyWith) return { key: `ticketTierChange.blocked.${busyWith}` };
  if (isAccountFailed) return { key: 'ticketFunds.balanceUnavailable' };
  if (available === undefined) return { key: 'ticketTierChange.balanceLoading' };
  if (BigNumber(available).lt(quantity)) {
    return { key: 'ticketTierChange.insufficientBalance', values: { tier, available } };
  }
  return findMarketObstacle(conditions.market, 'ticketTierChange.closed');
}

function findMarketObstacle(market: Conditions['market'], closed: MessageKey): Obstacle | null {
  if (market.isError) return { key: 'ticketMarket.sessionUnavailable' };
  if (!market.data) return { key: 'ticketFunds.loading' };
  return market.isOpen ? null : { key: closed };
}

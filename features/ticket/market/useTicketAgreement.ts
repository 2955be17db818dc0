/*
 * Reads the trading agreement for one language and folds the flags of the query into a single
 * state. The language is part of the cache key, and the parser is told which one was asked for, so
 * an answer in another language becomes an error.
 */
import { walletCoreRequest } from '@/api/wallet-core/request';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type { TicketAgreementState } from '../shared/marketState';
import { privateTicketKey } from '../shared/ticketKeys';
import type { ContentLocale } from '../shared/useContentLocale';
import { useTicketRead } from '../shared/useTicketRead';
import { parseTicketAgreement } from './parseTicketAgreement';
import { TICKET_MARKET_PATH } from './ticketMarketClient';

/** The trading agreement in the user's language; without it no order is taken. */
export function useTicketAgreement(
  funds: TicketFunds,
  locale: ContentLocale | null,
  marketEnabled: boolean,
): TicketAgreementState {
  const { baseUrl } = funds;
  const { query, enabled, refresh } = useTicketRead({
    funds,
    key: privateTicketKey(funds, 'agreement', locale),
    action: 'agreementRead',
    enabled: marketEnabled && locale !== null,
    read: async ({ accessToken }) => {
      const path = `${TICKET_MARKET_PATH}agreement?locale=${locale}`;
      const answer = await walletCoreRequest(path, { baseUrl, accessToken });
      return parseTicketAgreement(answer, locale ?? '');
    },
  });
  const { data, isFetching, isError, isPending } = query;
  if (!enabled) return { status: 'unavailable', refresh };
  // Reading again counts as loading too, so an agreement already held isn't offered while it is
  // being checked.
  if (isFetching || (isPending && !isError)) return { status: 'loading', refresh };
  if (isError) return { status: 'error', refresh };
  // Null is a successful answer: there is no agreement in this language.
  return data ? { status: 'ready', agreement: data, refresh } : { status: 'unavailable', refresh };
}

/*
 * Cuts one page of 20 out of a list; of 45 items, page 2 holds the 21st to the 40th and tells of
 * more.
 */
import type { StandinRequest } from '../../http';
import { countIn, queryOf } from '../fields';

const PAGE = 20;

export function moneyPage(name: string, items: readonly unknown[], request: StandinRequest) {
  const end = countIn(queryOf(request), 'page', 1, 100_000) * PAGE;
  return { [name]: items.slice(end - PAGE, end), hasMore: end < items.length };
}

/** For tests: a package as the service sends it, bought on 6 May and paid once. */
export function packageAnswer(change: object = {}) {
  // `change` is spread last, so a test names just the fields that differ and leaves the rest
  // consistent: a total of 150 less 3 paid gives the 147 remaining.
  return {
    id: '7',
    packageNo: 'PK20260506120000001ABC',
    kind: 'regular_basic',
    status: 'producing',
    principalPTS: '100',
    totalOutputPTS: '150',
    dailyOutputPTS: '3',
    paidOutputPTS: '3',
    remainingOutputPTS: '147',
    todayPayoutPTS: '3',
    sourceType: 'regular_purchase',
    releasePolicy: 'regular_2pct',
    sourceBasisPTS: '100',
    todayHoldingPTS: '900',
    todayStandardTickets: '10',
    todayCoefficient: '1',
    todayDecision: 'credited',
    todayCutoffAt: '2026-05-06T14:00:00Z',
    createdAt: '2026-05-05T17:30:00Z',
    ...change,
  };
}

/**
 * Wraps items, such as those of `packageAnswer`, as a first and last page, since `nextPage` is
 * null.
 */
export function packagePageAnswer(items: object[], change: object = {}) {
  // A test of paging has to pass its own `page` and `nextPage` in `change`.
  return {
    page: 1,
    nextPage: null,
    status: 'all',
    serverTime: '2026-05-06T15:00:00Z',
    businessDay: '2026-05-06',
    items,
    ...change,
  };
}

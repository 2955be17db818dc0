/** For tests: the yield service's answers of 6 May, an hour before the snapshot. */
export function yieldStatusAnswer(change: object = {}) {
  return {
    locale: 'en',
    businessDay: '2026-05-06',
    serverTime: '2026-05-06T13:00:00Z',
    videoCompleted: false,
    completedAt: null,
    watchingEnabled: true,
    payoutsEnabled: true,
    snapshotAt: '2026-05-06T14:00:00Z',
    settlementStatus: 'unsettled',
    todayPayout: null,
    ...change,
  };
}

/** Of a day whose video was watched at `completedAt`. */
export function watchedYieldStatusAnswer(completedAt: string, change: object = {}) {
  return yieldStatusAnswer({ videoCompleted: true, completedAt, ...change });
}

export function yieldPayoutAnswer(change: object = {}) {
  return {
    id: '7',
    settleDate: '2026-05-06',
    createdAt: '2026-05-06T14:05:00Z',
    ptsAmount: '9.225',
    closePrice: '15.00',
    standardShares: '123',
    basis: 't1_entitlement_v1',
    ...change,
  };
}

/*
 * Compares the time of the last answer with the current service time, and refreshes the controller
 * when a discount moment lies between them.
 */
import { useEffect, useState } from 'react';
import type { UCardController } from '../controller/ucardController';

/** Prices and quotas change when a discount starts or ends: each moment is asked about once. */
export function useDiscountRefresh(
  controller: UCardController,
  serverNow: number | undefined,
): void {
  const { config, clock, busy, loading, refresh } = controller;
  const [asked] = useState(() => new Set<string>());
  useEffect(() => {
    // Nothing is marked as asked here, so a moment that passes during other work is picked up once
    // that work ends.
    if (!config || !clock || serverNow === undefined || busy || loading) return;
    const { discountStartAt, discountEndAt, cards } = config;
    // An answer from 11:59 is outdated for a 12:00 moment as soon as it is 12:00; an answer from
    // 12:00 or later isn't.
    const hasPassed = (moment: string | null): moment is string =>
      moment !== null && clock.server < Date.parse(moment) && serverNow >= Date.parse(moment);
    const passed = [
      discountStartAt,
      cards.some(({ launchQuota }) => launchQuota) ? discountEndAt : null,
    ].filter((moment) => hasPassed(moment) && !asked.has(moment));
    // Marked before the request, so renders during the refresh don't ask again.
    for (const moment of passed) if (moment) asked.add(moment);
    if (passed.length) void refresh();
  }, [config, clock, serverNow, busy, loading, refresh, asked]);
}

import { devLog } from '@/api/log/developmentLog';
import { clock } from '@/platform/clock/clock';

/** "warm": while the user reads a quote; "tap": while the user waits. */
export async function measurePreparation<Result>(
  origin: 'warm' | 'tap',
  stage: string,
  step: () => Promise<Result>,
): Promise<Result> {
  const startedAt = clock.monotonicNow();
  try {
    return await step();
  } finally {
    const ms = Math.round(clock.monotonicNow() - startedAt);
    devLog('[swap.prepare.ms]', { origin, stage, ms });
  }
}

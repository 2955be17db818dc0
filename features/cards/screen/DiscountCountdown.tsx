/*
 * Counts down to the end of the discount by the service's clock, and shows nothing while the clock
 * or either date is missing or outside the discount's period.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { UCardController } from '../controller/ucardController';
import { ucardStyles } from '../kit/ucardStyles';
import { useClockReading } from './useClockReading';

/** How long the lower price still holds. */
export function DiscountCountdown({ controller }: { controller: UCardController }) {
  const t = useT();
  const reading = useClockReading();
  const { clock, config } = controller;
  if (!clock || !config?.discountStartAt || !config.discountEndAt) return null;
  // The service's time when it was observed, plus what has passed since: 1,000,000 observed at
  // 500,000 and read at 503,000 gives 1,003,000. A reading older than the observation counts as no
  // time passed.
  const now = clock.server + Math.max(0, reading - clock.observed);
  const left = Date.parse(config.discountEndAt) - now;
  if (now < Date.parse(config.discountStartAt) || left <= 0) return null;
  return (
    <Text className={ucardStyles.body} style={{ fontVariant: ['tabular-nums'] }}>
      {t('ucard.discountEnds', { time: toDuration(left) })}
    </Text>
  );
}

/** "50:04:09": hours, minutes and seconds. */
function toDuration(milliseconds: number): string {
  // Rounded up, so the last half second shows 00:00:01 and not zero. Hours run on past 24: 180,249
  // seconds give 50:04:09.
  const seconds = Math.ceil(milliseconds / 1000);
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}

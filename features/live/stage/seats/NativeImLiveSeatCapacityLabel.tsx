/*
 * Writes one line on how full a room is, using the online seats that countSeats finds. A split
 * room shows presenters and guests, each against a fixed limit. Other rooms show nothing unless
 * showLegacy asks for one total against seatLimit.
 */
import '@/ui/i18n/messages/liveStage';
import { LIVE_GUEST_SEAT_LIMIT, LIVE_PRESENTER_LIMIT } from '@/im/rtc/media/liveLimits';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { LiveSeat } from '../liveSeat';
import { countSeats, isSplitRoom } from './seatCounts';

interface NativeImLiveSeatCapacityLabelProps {
  seats: readonly LiveSeat[];
  seatLimit: number;
  /** Rooms with one limit for all, too. */
  showLegacy?: boolean;
}

export function NativeImLiveSeatCapacityLabel(props: NativeImLiveSeatCapacityLabelProps) {
  const { seats, seatLimit, showLegacy = false } = props;
  const t = useT();
  const isSplit = isSplitRoom(seatLimit);
  // The return has to stay below useT, since hooks must run in the same order on every render.
  if (!isSplit && !showLegacy) return null;
  const { online, presenters, guests } = countSeats(seats);
  return (
    <Text size="xs" numberOfLines={1} className="px-[12px] text-fg-secondary">
      {isSplit
        ? t('social.liveSeatCapacitySplit', {
            presenters,
            presenterLimit: LIVE_PRESENTER_LIMIT,
            guests,
            guestLimit: LIVE_GUEST_SEAT_LIMIT,
          })
        : t('social.liveSeatsOnline', { online, limit: seatLimit })}
    </Text>
  );
}

/*
 * Holds the rules by which seats are counted and named, so that the views using them agree.
 */
import { personName } from '@/im/model/personName';
import { LIVE_INDEPENDENT_SEAT_LIMIT } from '@/im/rtc/media/liveLimits';
import type { LiveSeat } from '../liveSeat';

/** Such rooms count presenters and guests apart. */
export const isSplitRoom = (seatLimit: number) => seatLimit === LIVE_INDEPENDENT_SEAT_LIMIT;

export function countSeats(seats: readonly LiveSeat[]) {
  const online = seats.filter((seat) => seat.online);
  // The host counts as a presenter even without the flag. Guests are the remainder, so both add up
  // to online: 5 online with 2 presenters leave 3 guests.
  const presenters = online.filter((seat) => seat.role === 'host' || seat.isPresenter).length;
  return { online: online.length, presenters, guests: online.length - presenters };
}

export function seatName(seat: LiveSeat): string {
  // An empty name gives way to the first 8 characters of the user id.
  return personName(seat.profile) || seat.userId.slice(0, 8);
}

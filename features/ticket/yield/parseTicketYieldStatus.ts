/*
 * Checks the service's answer on a day's yield and rebuilds it from known fields, so unknown ones
 * are dropped. Beyond types, it demands that the fields agree with each other: clock, day,
 * snapshot, completion, payout and settlement. Only then are the requirement and the check-ins
 * parsed, because both rely on a `day` whose times have been checked. A contradiction throws
 * instead of yielding a partial status.
 */
import { ticketBusinessDay } from '../shared/ticketClock';
import type { ContentLocale } from '../shared/useContentLocale';
import { ticketDay, ticketRecord, ticketTime } from '../ticketValues';
import { INVALID_YIELD, parseTicketYieldPayout } from './parseTicketYieldPayouts';
import type {
  TicketWatchRequirement,
  TicketYieldCheckin,
  TicketYieldPayout,
  TicketYieldStatus,
} from './yieldRecords';

/**
 * A list of 62 entries still passes; a longer one is refused, not cut.
 */
const MAX_CHECKINS = 62;

type Day = Pick<TicketYieldStatus, 'businessDay' | 'serverTime' | 'snapshotAt' | 'completedAt'>;

/** Times of one form compare as texts. */
export function parseTicketYieldStatus(value: unknown, locale: ContentLocale): TicketYieldStatus {
  const answer = ticketRecord(value);
  const { videoCompleted, watchingEnabled, payoutsEnabled } = answer;
  const serverTime = ticketTime(answer.serverTime);
  const businessDay = ticketDay(answer.businessDay, INVALID_YIELD);
  // Derived from the day, so 2026-05-06 gives "2026-05-06T14:00:00Z"; the answer's own
  // `snapshotAt` must equal this text exactly.
  const snapshotAt = `${businessDay}T14:00:00Z`;
  const completedAt = answer.completedAt === null ? null : ticketTime(answer.completedAt);
  const todayPayout =
    answer.todayPayout === null ? null : parseTicketYieldPayout(answer.todayPayout);
  if (
    typeof videoCompleted !== 'boolean' ||
    typeof watchingEnabled !== 'boolean' ||
    typeof payoutsEnabled !== 'boolean'
  ) {
    throw new Error(INVALID_YIELD);
  }
  // Worked out here and then compared with the answer's word, so a "credited" without a payout is
  // refused.
  const settlementStatus = settle(todayPayout, payoutsEnabled);
  const day = { businessDay, serverTime, snapshotAt, completedAt };
  // `videoCompleted` and `completedAt` must tell the same story, and a completion must fall on the
  // business day, no later than the server's clock.
  const isSound =
    answer.locale === locale &&
    ticketBusinessDay(serverTime) === businessDay &&
    answer.snapshotAt === snapshotAt &&
    videoCompleted === (completedAt !== null) &&
    (completedAt === null || isOfDay(completedAt, businessDay, serverTime)) &&
    (todayPayout === null || todayPayout.settleDate === businessDay) &&
    answer.settlementStatus === settlementStatus;
  if (!isSound) throw new Error(INVALID_YIELD);
  return {
    locale,
    ...day,
    videoCompleted,
    watchRequirement: parseRequirement(answer.watchRequirement, day),
    watchingEnabled,
    payoutsEnabled,
    settlementStatus,
    todayPayout,
    recentCheckins: parseCheckins(answer.recentCheckins, day),
  };
}

/**
 * A payout outweighs the switch: it counts as credited even when payouts are now disabled.
 */
function settle(payout: TicketYieldPayout | null, payoutsEnabled: boolean) {
  if (payout) return 'credited';
  return payoutsEnabled ? 'unsettled' : 'unavailable';
}

function isOfDay(time: string, businessDay: string, serverTime: string): boolean {
  return ticketBusinessDay(time) === businessDay && time <= serverTime;
}

/** A watch that ended in the very second of the snapshot may count either way. */
function parseRequirement(value: unknown, day: Day): TicketWatchRequirement | null {
  // Only a missing field is tolerated; an explicit null matches no case below and throws.
  if (value === undefined) return null;
  const { completedAt, serverTime, snapshotAt } = day;
  // Pending ends at the snapshot itself: open at 13:59:59, no longer at 14:00:00.
  const isPending = completedAt === null && serverTime < snapshotAt;
  if (value === 'pending' && isPending) return value;
  if (value === 'met' && completedAt !== null && completedAt <= snapshotAt) return value;
  // With the snapshot at 14:00, a completion at 15:00 is late and one at 12:00 is not; no
  // completion counts as late once the snapshot is reached.
  const isLate = completedAt === null || completedAt >= snapshotAt;
  if (value === 'missed' && serverTime >= snapshotAt && isLate) return value;
  throw new Error(INVALID_YIELD);
}

function parseCheckins(value: unknown, day: Day): TicketYieldCheckin[] {
  const { businessDay, completedAt, serverTime } = day;
  // Without a list, today's completion is the only check-in known, so it becomes the list.
  if (value === undefined) return completedAt === null ? [] : [{ businessDay, completedAt }];
  if (!Array.isArray(value) || value.length > MAX_CHECKINS) throw new Error(INVALID_YIELD);
  const checkins = value.map((entry) => parseCheckin(entry, serverTime));
  const isNewestFirst = checkins.every((checkin, index) => {
    const newer = checkins[index - 1];
    // The strict comparison refuses a repeated day as well as a wrong order. The first entry has
    // no newer one and passes.
    return newer === undefined || checkin.businessDay < newer.businessDay;
  });
  const newest = checkins[0];
  // Looking at the first entry is enough: the list must run from newest to oldest, and
  // `parseCheckin` lets no time pass the server's clock. With an empty list or an older first
  // entry this is null, which fits only a day not yet completed.
  const today = newest?.businessDay === businessDay ? newest.completedAt : null;
  if (!isNewestFirst || today !== completedAt) throw new Error(INVALID_YIELD);
  return checkins;
}

function parseCheckin(value: unknown, serverTime: string): TicketYieldCheckin {
  const checkin = ticketRecord(value);
  const businessDay = ticketDay(checkin.businessDay, INVALID_YIELD);
  const completedAt = ticketTime(checkin.completedAt);
  // The stated day must be the business day of the completion time, which may equal the server's
  // time but not exceed it.
  if (!isOfDay(completedAt, businessDay, serverTime)) throw new Error(INVALID_YIELD);
  return { businessDay, completedAt };
}

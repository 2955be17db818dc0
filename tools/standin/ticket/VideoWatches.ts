/*
 * Tracks how far a user has got in the day's video and grants the daily check-in once a believed
 * report says that it has ended. start() hands out a token and carries earlier progress over,
 * report() must bring that token with the right sequence number, and take() weighs the claimed
 * position against the time gone by. toRecord() builds the answers and draws the day's details
 * from video(). The day comes from the clock of the conditions, while watching time is measured
 * with Date.now().
 */
import { randomBytes } from 'node:crypto';
import type { Conditions } from '../conditions';
import { isRecord } from '../http';
import { invalidRequest, refusal } from '../wallet-core/envelope';
import type { TicketAccount } from './TicketAccount';
import type { TicketYields } from './TicketYields';
import { DAY, startOfBusinessDay, toBusinessDay, toTicketTime } from './ticketTime';
import { VIDEO_DURATION_MS, VIDEO_URL } from './videoFile';

const LOCALES = ['en', 'zh-Hans'];
/** Phones measure time a little differently, and reports take theirs. */
const PATIENCE_MS = 3000;

type Watch = {
  taskId: number;
  /** "" once another phone has taken over. */
  token: string;
  /**
   * The furthest believed position; seeking back doesn't lower it.
   */
  coveredMs: number;
  resumePositionMs: number;
  nextSequence: number;
  completed: boolean;
  resyncRequired: boolean;
  /** When the last report came, by the real clock. */
  reportedAt: number;
};

/** Counts how much of the day's video everybody has watched, and believes only what can be true. */
export class VideoWatches {
  /** By user, day and language. */
  private readonly watches = new Map<string, Watch>();
  /**
   * Shared by all watches: whichever report reaches take() next uses it up.
   */
  private isDoubtful = false;

  constructor(
    private readonly conditions: Conditions,
    private readonly yields: TicketYields,
  ) {}

  /**
   * An unknown language throws, but a day without a video still gets a record, with a null
   * duration and watching turned off. toRecord() relies on that to answer status requests on such
   * days.
   */
  video(locale: string) {
    if (!LOCALES.includes(locale)) throw invalidRequest(`No video in ${locale}`);
    const { video: isOut } = this.conditions.ticket;
    const businessDay = toBusinessDay(this.conditions.now());
    return {
      locale,
      mediaId: `daily-${businessDay}-${locale}`,
      version: isOut ? '1' : '',
      url: isOut ? VIDEO_URL : '',
      durationMs: isOut ? VIDEO_DURATION_MS : null,
      mediaReady: isOut,
      watchingEnabled: isOut,
      payoutsEnabled: true,
      businessDay,
      serverTime: toTicketTime(this.conditions.now()),
    };
  }

  status(account: TicketAccount, locale: string): unknown {
    return this.toRecord(account, locale, this.find(account, locale));
  }

  /** The newest watch is the only one that may report. */
  start(account: TicketAccount, body: unknown): unknown {
    const { locale } = this.video(isRecord(body) ? String(body.locale) : '');
    if (!this.conditions.ticket.video) throw refusal('There is no video today');
    // Whoever has checked in gets a plain status without a watchToken, and the stored watch stays
    // as it is.
    if (this.yields.hasCheckedIn(account)) return this.status(account, locale);
    // A restart on the same day keeps its taskId. A first start takes the map's size plus one,
    // which stays unique because entries are replaced but not removed.
    const known = this.find(account, locale);
    const coveredMs = known?.coveredMs ?? 0;
    const watch: Watch = {
      taskId: known?.taskId ?? this.watches.size + 1,
      token: randomBytes(32).toString('hex'),
      coveredMs,
      resumePositionMs: coveredMs,
      nextSequence: 1,
      completed: false,
      resyncRequired: false,
      reportedAt: Date.now(),
    };
    // Overwriting the entry drops the old token, so a phone that still reports with it is refused.
    this.watches.set(this.keyOf(account, locale), watch);
    return { ...this.toRecord(account, locale, watch), watchToken: watch.token };
  }

  /** A repeated report gets the first answer. */
  report(account: TicketAccount, body: unknown): unknown {
    const { locale, watchToken, sequence, positionMs, ended } = readReport(body);
    const watch = this.find(account, locale);
    if (!watch || watch.token !== watchToken) throw refusal('This watch is over');
    // With nextSequence at 5, report 5 is taken, 4 counts as a repeat and changes nothing, and 3
    // or 6 is refused.
    if (sequence === watch.nextSequence) {
      this.take(watch, positionMs, ended);
      if (watch.completed) this.yields.checkIn(account);
    } else if (sequence !== watch.nextSequence - 1) throw refusal('A report is missing');
    return this.toRecord(account, locale, watch);
  }

  /** As if everybody had opened the video on another phone. */
  takeOver(): void {
    // Progress stays in place, so a later start() resumes it under a fresh token.
    for (const watch of this.watches.values()) watch.token = '';
  }

  /** The next report won't be believed. */
  doubt(): void {
    this.isDoubtful = true;
  }

  private take(watch: Watch, positionMs: number, ended: boolean): void {
    const now = Date.now();
    // With 10000 ms covered and 5000 ms since the last report, positions up to 18000 are believed.
    const possibleMs = watch.coveredMs + now - watch.reportedAt + PATIENCE_MS;
    const isBelieved = positionMs <= possibleMs && !this.isDoubtful;
    this.isDoubtful = false;
    // The number moves on even when the position isn't believed, so the phone continues with the
    // next one after its resync.
    watch.nextSequence += 1;
    watch.reportedAt = now;
    watch.resyncRequired = !isBelieved;
    if (isBelieved) watch.coveredMs = Math.max(watch.coveredMs, positionMs);
    // A believed seek back resumes where the phone is; a disbelieved report sends it back to the
    // covered position.
    watch.resumePositionMs = isBelieved ? positionMs : watch.coveredMs;
    watch.completed = isBelieved && ended;
  }

  private find(account: TicketAccount, locale: string): Watch | undefined {
    return this.watches.get(this.keyOf(account, locale));
  }

  /**
   * The day is part of the key, so a new business day finds no watch and progress begins at zero.
   */
  private keyOf({ userId }: TicketAccount, locale: string): string {
    return `${userId} ${toBusinessDay(this.conditions.now())} ${locale}`;
  }

  private toRecord(account: TicketAccount, locale: string, watch?: Watch) {
    const { mediaId, version, durationMs, businessDay, serverTime } = this.video(locale);
    return {
      protocolVersion: 1,
      taskId: String(watch?.taskId ?? 0),
      ...{ locale, mediaId, version, businessDay, durationMs },
      coveredMs: watch?.coveredMs ?? 0,
      resumePositionMs: watch?.resumePositionMs ?? 0,
      nextSequence: watch?.nextSequence ?? 1,
      completed: watch?.completed ?? false,
      dailyCompleted: this.yields.hasCheckedIn(account),
      resyncRequired: watch?.resyncRequired ?? false,
      expiresAt: toTicketTime(startOfBusinessDay(this.conditions.now()) + DAY),
      serverTime,
    };
  }
}

function readReport(body: unknown) {
  // Anything but a record becomes an empty object, which fails the checks below as an invalid
  // report instead of breaking the destructuring.
  const { locale, watchToken, sequence, positionMs, ended } = isRecord(body) ? body : {};
  const isValid =
    typeof locale === 'string' &&
    typeof watchToken === 'string' &&
    /^[\da-f]{64}$/.test(watchToken) &&
    typeof sequence === 'number' &&
    typeof positionMs === 'number' &&
    positionMs >= 0 &&
    positionMs <= VIDEO_DURATION_MS &&
    typeof ended === 'boolean';
  if (!isValid) throw invalidRequest('Invalid report');
  return { locale, watchToken, sequence, positionMs, ended };
}

/*
 * Checks the service's answers about a watch against the video they belong to and against each
 * other. `parseCovered` tests each field and its range, `hasSoundState` tests whether the fields
 * fit together, and the main function then applies what depends on the request. Each failure
 * throws the same error, so a caller gets a complete record or none.
 */
import { endOfBusinessDay, ticketBusinessDay } from '../shared/ticketClock';
import { ticketRecord, ticketTime } from '../ticketValues';
import { INVALID_VIDEO, isWholeNumber } from './parseTicketVideo';
import type { TicketVideo, TicketVideoProgress } from './videoRecords';

/** The last report of a watch may carry this number. */
export const MAX_SEQUENCE = 1_000_000;
/**
 * 64 lower-case hex digits; upper case is refused.
 */
export const WATCH_TOKEN = /^[\da-f]{64}$/;
/**
 * '0' or up to 19 digits without a leading zero. It stays a string because numbers of that length
 * exceed what a JavaScript number holds exactly.
 */
const TASK_ID = /^(0|[1-9]\d{0,18})$/;

type Covered = Omit<TicketVideoProgress, 'watchToken' | 'protocolVersion' | 'serverTime'>;

/** `mode` is what was asked for: only a start brings a new token. */
export function parseTicketVideoProgress(
  value: unknown,
  video: TicketVideo,
  mode: 'status' | 'start' | 'progress',
): TicketVideoProgress {
  const answer = ticketRecord(value);
  const serverTime = ticketTime(answer.serverTime);
  const covered = parseCovered(answer, video);
  // Task '0' stands for no watch so far: `hasSoundState` accepts it only with nothing covered, and
  // an answer to a report may not carry it.
  const { taskId } = covered;
  const isSound =
    answer.protocolVersion === 1 &&
    ticketBusinessDay(serverTime) === covered.businessDay &&
    hasSoundState(covered) &&
    !(mode === 'progress' && taskId === '0');
  if (!isSound) throw new Error(INVALID_VIDEO);
  const progress = { protocolVersion: 1, ...covered, serverTime } as const;
  if (mode !== 'start' || covered.dailyCompleted) {
    // The mere presence of the key is an error, even with null or undefined. A start gets no token
    // either once the day is completed.
    if ('watchToken' in answer) throw new Error(INVALID_VIDEO);
    return progress;
  }
  const { watchToken } = answer;
  // A new watch counts its reports from 1 and resumes exactly where the covered part ends.
  const opensWatch =
    taskId !== '0' &&
    covered.nextSequence === 1 &&
    !covered.resyncRequired &&
    covered.resumePositionMs === covered.coveredMs &&
    typeof watchToken === 'string' &&
    WATCH_TOKEN.test(watchToken);
  if (!opensWatch) throw new Error(INVALID_VIDEO);
  return { ...progress, watchToken };
}

function parseCovered(answer: Record<string, unknown>, video: TicketVideo): Covered {
  const { taskId, coveredMs, resumePositionMs, nextSequence } = answer;
  const { completed, dailyCompleted, resyncRequired } = answer;
  const { locale, mediaId, version, businessDay, durationMs } = video;
  // Derived from the video's business day, and the answer must repeat it character for character.
  const expiresAt = endOfBusinessDay(businessDay);
  // The ranges nest: resume position ≤ covered ≤ duration. `nextSequence` may be one above
  // `MAX_SEQUENCE`, which is the state after the last report has been taken.
  const isSound =
    durationMs !== null &&
    answer.locale === locale &&
    answer.mediaId === mediaId &&
    answer.version === version &&
    answer.businessDay === businessDay &&
    answer.durationMs === durationMs &&
    answer.expiresAt === expiresAt &&
    typeof taskId === 'string' &&
    TASK_ID.test(taskId) &&
    isWholeNumber(coveredMs, 0, durationMs) &&
    isWholeNumber(resumePositionMs, 0, coveredMs) &&
    isWholeNumber(nextSequence, 1, MAX_SEQUENCE + 1) &&
    typeof completed === 'boolean' &&
    typeof dailyCompleted === 'boolean' &&
    typeof resyncRequired === 'boolean';
  if (!isSound) throw new Error(INVALID_VIDEO);
  return {
    taskId,
    locale,
    mediaId,
    version,
    businessDay,
    durationMs,
    coveredMs,
    resumePositionMs,
    nextSequence,
    completed,
    dailyCompleted,
    resyncRequired,
    expiresAt,
  };
}

function hasSoundState(progress: Covered): boolean {
  const { taskId, durationMs, coveredMs, resumePositionMs, nextSequence } = progress;
  const { completed, dailyCompleted, resyncRequired } = progress;
  // Covered time needs no test of its own: it lies between the resume position and the duration,
  // so if those are equal it equals them too.
  const isWhole = dailyCompleted && resumePositionMs === durationMs && !resyncRequired;
  const isFresh = coveredMs === 0 && nextSequence === 1 && !completed && !resyncRequired;
  // Each line reads as "if this, then that": completed implies whole, a resync implies resuming at
  // the covered end, and task '0' implies a fresh record.
  return (
    (!completed || isWhole) &&
    (!resyncRequired || resumePositionMs === coveredMs) &&
    (taskId !== '0' || isFresh)
  );
}

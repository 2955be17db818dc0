/*
 * Builds the next progress report from the video, the last known progress and a sample of the
 * player, after checking that the service could accept it. It sends nothing itself.
 */
import { isWholeNumber } from './parseTicketVideo';
import { MAX_SEQUENCE, WATCH_TOKEN } from './parseTicketVideoProgress';
import type {
  TicketVideo,
  TicketVideoProgress,
  TicketVideoProgressIntent,
  TicketVideoSample,
} from './videoRecords';

export const INVALID_REPORT = 'Invalid Ticket video progress request';

/** The report that follows `progress`. Throws when there is nothing to report any more. */
export function prepareTicketVideoProgress(
  video: TicketVideo,
  progress: TicketVideoProgress,
  watchToken: string,
  sample: TicketVideoSample,
): TicketVideoProgressIntent {
  const { locale, mediaId, version, durationMs, watchingEnabled } = video;
  const { taskId, dailyCompleted, nextSequence: sequence } = progress;
  const { positionMs, playing, ended } = sample;
  // The end may be reported only by a stopped player at exactly the full duration. A
  // `nextSequence` of 1000001 fails here, as the numbers are used up.
  const isSound =
    watchingEnabled &&
    taskId !== '0' &&
    !dailyCompleted &&
    sequence <= MAX_SEQUENCE &&
    WATCH_TOKEN.test(watchToken) &&
    isWholeNumber(positionMs, 0, durationMs ?? 0) &&
    (!ended || (!playing && positionMs === durationMs));
  if (!isSound) throw new Error(INVALID_REPORT);
  // The report carries the `nextSequence` of the last answer, so building it twice from the same
  // progress gives the same number.
  return { locale, mediaId, version, watchToken, sequence, positionMs, playing, ended };
}

/*
 * Fetches the day's Ticket video and carries the steps of a watch to the service. The video has to
 * be read first, because the answers to status, start and progress are parsed against it. Each
 * exported call hands the raw answer to a parser, so callers get a typed record or an error. A
 * report is checked on both sides of its request: before sending against what should follow
 * `previous`, and afterwards by comparing the answer with it.
 */
import { walletCoreRequest } from '@/api/wallet-core/request';
import type { TicketFundsScope } from '@/payments/funds/ticketFundsScope';
import { TICKET_MARKET_PATH } from '../market/ticketMarketClient';
import type { ContentLocale } from '../shared/useContentLocale';
import { parseTicketVideo } from './parseTicketVideo';
import { parseTicketVideoProgress } from './parseTicketVideoProgress';
import { INVALID_REPORT, prepareTicketVideoProgress } from './prepareTicketVideoProgress';
import type { TicketVideo, TicketVideoProgress, TicketVideoProgressIntent } from './videoRecords';

export interface TicketVideoScope extends TicketFundsScope {
  accessToken: string;
}

export async function fetchTicketVideo(
  scope: TicketVideoScope,
  locale: ContentLocale,
): Promise<TicketVideo> {
  return parseTicketVideo(await request(scope, `video?locale=${locale}`), locale);
}

export async function fetchTicketVideoStatus(
  scope: TicketVideoScope,
  video: TicketVideo,
): Promise<TicketVideoProgress> {
  const answer = await request(scope, `watch?locale=${video.locale}`);
  return parseTicketVideoProgress(answer, video, 'status');
}

/** Opens a new watch and ends the one before it, on whichever phone that runs. */
export async function startTicketVideo(
  scope: TicketVideoScope,
  video: TicketVideo,
): Promise<TicketVideoProgress> {
  const answer = await request(scope, 'watch', { locale: video.locale });
  return parseTicketVideoProgress(answer, video, 'start');
}

/** Sends the report that follows `previous`. */
export async function submitTicketVideoProgress(
  scope: TicketVideoScope,
  video: TicketVideo,
  previous: TicketVideoProgress,
  intent: TicketVideoProgressIntent,
): Promise<TicketVideoProgress> {
  // The report is built again from the video and `previous`, then compared as JSON text. Key order
  // counts in that comparison, so the same values in another order are refused too, before
  // anything is sent.
  const expected = prepareTicketVideoProgress(video, previous, intent.watchToken, intent);
  if (JSON.stringify(intent) !== JSON.stringify(expected)) throw new Error(INVALID_REPORT);
  const answer = await request(scope, 'watch/progress', intent);
  const progress = parseTicketVideoProgress(answer, video, 'progress');
  if (!acknowledges(progress, previous, intent)) {
    throw new Error('Invalid Ticket video acknowledgement');
  }
  return progress;
}

/**
 * Report 4 has to be answered with `nextSequence` 5 for the same task, and the covered time must
 * not shrink. Another resume position than the reported one passes only together with a resync. An
 * ended report must come back completed unless a resync is asked for, and any other report must
 * not come back completed.
 */
function acknowledges(
  progress: TicketVideoProgress,
  previous: TicketVideoProgress,
  { sequence, positionMs, ended }: TicketVideoProgressIntent,
): boolean {
  const { completed, resyncRequired } = progress;
  return (
    progress.taskId === previous.taskId &&
    progress.nextSequence === sequence + 1 &&
    progress.coveredMs >= previous.coveredMs &&
    (resyncRequired || progress.resumePositionMs === positionMs) &&
    (ended ? completed || resyncRequired : !completed)
  );
}

function request(
  { baseUrl, accessToken, requireCurrent }: TicketVideoScope,
  path: string,
  body?: object,
): Promise<unknown> {
  return walletCoreRequest(`${TICKET_MARKET_PATH}yield/${path}`, {
    method: body ? 'POST' : 'GET',
    body,
    baseUrl,
    accessToken,
    requireCurrent,
    // Reports are as good as their token.
    privateBody: true,
  });
}

import { success } from '@/api/wallet-core/testing/backend';
import { setHttpHandler } from '@/platform/http/http.node';
import { parseTicketVideo } from '../parseTicketVideo';
import type { TicketVideoProgressIntent } from '../videoRecords';

const TOKEN = 'a'.repeat(64);

/** For tests: the video of 6 May, which takes a minute. */
export function videoAnswer(change: object = {}) {
  return {
    locale: 'en',
    mediaId: 'daily',
    version: '1',
    url: 'https://video.example/daily.webm',
    durationMs: 60_000,
    mediaReady: true,
    watchingEnabled: true,
    payoutsEnabled: true,
    businessDay: '2026-05-06',
    serverTime: '2026-05-06T13:00:00Z',
    ...change,
  };
}

export const VIDEO = parseTicketVideo(videoAnswer(), 'en');

/** For tests: what was watched of that video so far. */
export function progressAnswer(change: object = {}) {
  const { locale, mediaId, version, durationMs, businessDay, serverTime } = VIDEO;
  return {
    protocolVersion: 1,
    taskId: '7',
    ...{ locale, mediaId, version, durationMs, businessDay, serverTime },
    coveredMs: 0,
    resumePositionMs: 0,
    nextSequence: 1,
    completed: false,
    dailyCompleted: false,
    resyncRequired: false,
    expiresAt: '2026-05-06T16:00:00Z',
    ...change,
  };
}

type Answer = () => Response;

/** For tests: a service that takes every report, and answers otherwise where it is told to. */
export function createVideoService() {
  const log: string[] = [];
  const others: Answer[] = [];
  const delays: Promise<void>[] = [];
  let coveredMs = 0;

  const open = () => progressAnswer({ coveredMs, resumePositionMs: coveredMs, watchToken: TOKEN });
  const take = ({ sequence, positionMs, ended }: TicketVideoProgressIntent) => {
    coveredMs = Math.max(coveredMs, positionMs);
    return progressAnswer({
      coveredMs,
      resumePositionMs: positionMs,
      nextSequence: sequence + 1,
      completed: ended,
      dailyCompleted: ended,
    });
  };

  setHttpHandler(async (url, { body }) => {
    const isReport = url.endsWith('/progress');
    const report = JSON.parse(String(body));
    const { sequence, positionMs, playing, ended } = report;
    const what = ended ? 'end' : playing ? 'playing' : 'paused';
    log.push(isReport ? `${sequence}: ${what} at ${positionMs}` : 'start');
    await delays.shift();
    const other = others.shift();
    return other ? other() : success(isReport ? take(report) : open());
  });
  return {
    /** What arrived since the last look. */
    takeLog: () => log.splice(0),
    /** For the next requests, one after the other. */
    answerWith: (...answers: Answer[]) => void others.push(...answers),
    /** Holds the answer to the next request back. */
    answerLater: (delay: Promise<void>) => void delays.push(delay),
  };
}

/*
 * Turns the service's answer about the daily video into a `TicketVideo`, or throws one and the
 * same error if any field breaks a rule. It also holds the checks on whole numbers and film length
 * that the progress parser, the report builder and the follower share.
 */
import { ticketBusinessDay } from '../shared/ticketClock';
import type { ContentLocale } from '../shared/useContentLocale';
import { ticketRecord, ticketTime } from '../ticketValues';
import type { TicketVideo } from './videoRecords';

export const INVALID_VIDEO = 'Invalid Ticket video data';
/**
 * 24 hours in milliseconds.
 */
const MAX_DURATION_MS = 86_400_000;
const MAX_URL_LENGTH = 8192;
const MAX_LABEL_LENGTH = 64;
const DURATION_TOLERANCE_MS = 50;

export function parseTicketVideo(value: unknown, locale: ContentLocale): TicketVideo {
  const answer = ticketRecord(value);
  const { mediaId, version, url, durationMs, mediaReady, watchingEnabled, payoutsEnabled } = answer;
  const serverTime = ticketTime(answer.serverTime);
  // Worked out from the server's time, not the device's clock, and the day named in the answer
  // must agree with it.
  const businessDay = ticketBusinessDay(serverTime);
  // The flags build on each other: watching needs ready media, and ready media needs a duration
  // and a playable address. An empty version passes only while the media is not ready.
  const isSound =
    answer.locale === locale &&
    answer.businessDay === businessDay &&
    typeof mediaReady === 'boolean' &&
    typeof watchingEnabled === 'boolean' &&
    typeof payoutsEnabled === 'boolean' &&
    (durationMs === null || isWholeNumber(durationMs, 1, MAX_DURATION_MS)) &&
    isLabel(mediaId) &&
    (isLabel(version) || (version === '' && !mediaReady)) &&
    typeof url === 'string' &&
    url.length <= MAX_URL_LENGTH &&
    (!mediaReady || (durationMs !== null && isPlayableUrl(url))) &&
    (!watchingEnabled || mediaReady);
  if (!isSound) throw new Error(INVALID_VIDEO);
  return {
    locale,
    mediaId,
    version,
    url,
    durationMs,
    mediaReady,
    watchingEnabled,
    payoutsEnabled,
    businessDay,
    serverTime,
  };
}

/** Players measure a film a little differently from the service. */
export function matchesTicketVideoDuration({ durationMs }: TicketVideo, seconds: number): boolean {
  // For 60000 ms, 60.04 seconds are 40 off and match, while 60.06 are 60 off and do not. A video
  // without a duration matches nothing.
  return durationMs !== null && Math.abs(seconds * 1000 - durationMs) <= DURATION_TOLERANCE_MS;
}

/**
 * Both bounds are included. Strings, fractions, NaN and infinity fail the first test, so the casts
 * after it are sound.
 */
export function isWholeNumber(value: unknown, least: number, most: number): value is number {
  return Number.isSafeInteger(value) && (value as number) >= least && (value as number) <= most;
}

/**
 * Text with spaces at either end is refused, not trimmed, so an accepted label is exactly what the
 * service sent.
 */
function isLabel(value: unknown): value is string {
  return (
    typeof value === 'string' &&
    value !== '' &&
    value.length <= MAX_LABEL_LENGTH &&
    value.trim() === value &&
    // biome-ignore lint/suspicious/noControlCharactersInRegex: it looks for them.
    !/[\u0000-\u001f\u007f]/.test(value)
  );
}

function isPlayableUrl(text: string): boolean {
  if (!URL.canParse(text)) return false;
  const { protocol, hostname, username, password } = new URL(text);
  // A host may end in a dot, so "video.invalid." has to lose it before the pattern below can
  // reject the reserved ending.
  const host = hostname.replace(/\.$/, '');
  return (
    protocol === 'https:' &&
    host !== '' &&
    username === '' &&
    password === '' &&
    !/(^|\.)invalid$/i.test(host)
  );
}

import { captureError } from '@/api/log/captureError';
import { isAuthError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { endOfBusinessDay } from '../shared/ticketClock';
import type { ContentLocale } from '../shared/useContentLocale';
import { useReadAgainAt } from '../shared/useReadAgainAt';
import { useTicketRead } from '../shared/useTicketRead';
import {
  fetchTicketVideo,
  fetchTicketVideoStatus,
  type TicketVideoScope,
} from './ticketVideoClient';
import type { TicketVideo, TicketVideoProgress } from './videoRecords';

const ACTION = 'videoPlayback';

export interface TicketVideoData {
  video: TicketVideo;
  /** Null while nothing can be watched. */
  progress: TicketVideoProgress | null;
  /** Of this read: a watch of the video ends with it. */
  scope: TicketVideoScope;
}

/** The day's video and how much of it was watched; read again whenever the app or the day is new. */
export function useTicketVideo(funds: TicketFunds, locale: ContentLocale) {
  const { baseUrl, scopeKey, session } = funds;
  const { query } = useTicketRead<TicketVideoData>({
    funds,
    key: ['ticket', 'video', baseUrl, scopeKey, session?.userId, locale],
    action: ACTION,
    read: async ({ accessToken, requireCurrent }) => {
      const scope = { ...funds.scopeForCurrent(), accessToken };
      const video = await fetchTicketVideo(scope, locale);
      requireCurrent();
      const progress = video.watchingEnabled ? await fetchTicketVideoStatus(scope, video) : null;
      return { video, progress, scope };
    },
  });
  const { data, dataUpdatedAt, isError } = query;
  const refresh = () => query.refetch();
  // The day also ends for whoever has another app in front.
  useReadAgainAt(
    { query, enabled: true },
    ({ video }) => endOfBusinessDay(video.businessDay),
    refresh,
  );
  const reportError = (error: Error) => {
    if (error.message === 'TICKET_FUNDS_SCOPE_CHANGED') return;
    if (isAuthError(error) && renewRefusedSession(funds)) return;
    captureError(error, { module: 'ticket', action: ACTION });
  };
  return { data, dataUpdatedAt, isError, refresh, reportError };
}

/*
 * Maps the state of media and playback to message keys for the notice and the button, and formats
 * times. Both choosers put a media error first, so notice and button speak of the same problem.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { TicketVideoMediaState } from './followVideo';
import type { TicketVideoPlaybackState } from './TicketVideoPlayback';

/** What the player says of itself. */
export function chooseNotice(
  media: TicketVideoMediaState,
  { phase, resyncRequired }: TicketVideoPlaybackState,
): MessageKey {
  if (media === 'error') return 'ticketVideo.mediaError';
  if (phase === 'error') return 'ticketVideo.progressError';
  // The key is built from the phase, so a new phase needs a message of the same name. A pending
  // resync replaces the text of whatever phase it is in.
  return resyncRequired ? 'ticketVideo.resync' : `ticketVideo.${phase}`;
}

/** What a press on its button does. */
export function chooseAction(
  media: TicketVideoMediaState,
  { phase }: TicketVideoPlaybackState,
  confirmedMs: number,
): MessageKey {
  if (media === 'error') return 'common.retry';
  if (phase === 'preparing' || phase === 'saving') return `ticketVideo.${phase}`;
  if (phase === 'playing') return 'ticketVideo.pause';
  if (phase === 'error') return 'ticketVideo.retryProgress';
  return confirmedMs > 0 ? 'ticketVideo.continue' : 'ticketVideo.start';
}

/** As in "1:30"; an hour is "60:00". */
export function formatVideoTime(milliseconds: number): string {
  // Part seconds are dropped: 59999 ms show as "0:59".
  const seconds = Math.floor(milliseconds / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
}

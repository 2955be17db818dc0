import type { ContentLocale } from '../shared/useContentLocale';

/** The video of one market day, in one language. */
export interface TicketVideo {
  readonly locale: ContentLocale;
  readonly mediaId: string;
  readonly version: string;
  readonly url: string;
  /** Null until there is something to play. */
  readonly durationMs: number | null;
  readonly mediaReady: boolean;
  /** Whoever watches it now gets it counted. */
  readonly watchingEnabled: boolean;
  readonly payoutsEnabled: boolean;
  readonly businessDay: string;
  readonly serverTime: string;
}

/** How much of a video counts as watched; only the service decides on that. */
export interface TicketVideoProgress {
  readonly protocolVersion: 1;
  /** "0" before the first watch of the day. */
  readonly taskId: string;
  readonly locale: ContentLocale;
  readonly mediaId: string;
  readonly version: string;
  readonly businessDay: string;
  readonly durationMs: number;
  /** Opens the reports of one watch. */
  readonly watchToken?: string;
  readonly coveredMs: number;
  readonly resumePositionMs: number;
  /** The number of the next report. */
  readonly nextSequence: number;
  readonly completed: boolean;
  /** The day's task may also be done with the video of another language. */
  readonly dailyCompleted: boolean;
  /** The reported position doesn't count: the player has to go back. */
  readonly resyncRequired: boolean;
  readonly expiresAt: string;
  readonly serverTime: string;
}

/** What the player does at one moment. */
export interface TicketVideoSample {
  readonly positionMs: number;
  readonly playing: boolean;
  readonly ended: boolean;
}

/** One report of a watch, as it is sent. */
export interface TicketVideoProgressIntent extends TicketVideoSample {
  readonly locale: ContentLocale;
  readonly mediaId: string;
  readonly version: string;
  readonly watchToken: string;
  readonly sequence: number;
}

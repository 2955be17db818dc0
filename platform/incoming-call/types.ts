/** What the system's screen tells of a call that comes in. */
export interface IncomingCallPresentation {
  readonly reservationId: string;
  readonly recipientUserId: string;
  readonly callerUserId: string;
  readonly callerName: string;
  readonly mediaType: 'audio' | 'video';
  /** The end of the ringing, in milliseconds. */
  readonly expiresAt: number;
}

/** Draws the system's screen for a call that comes in while the app is closed. Builds may lack what is optional. */
export interface IncomingCall {
  configureLanguage?(language: string): Promise<void>;
  /** For whom calls may be shown; null for nobody. */
  configureIdentity(userId: string | null): Promise<void>;
  /** Whether the screen is shown. */
  present(presentation: IncomingCallPresentation): Promise<boolean>;
  dismiss(callId: string): Promise<void>;
  /** What the user answered on that screen; comes from outside. */
  pendingActions?(userId: string): Promise<unknown>;
  acknowledgeAction?(userId: string, actionId: string): Promise<void>;
}

/** The request by which the native side keeps a call or room alive while the app sleeps. */
export interface RtcBackgroundHeartbeat {
  readonly url: string;
  readonly method: 'GET' | 'POST';
  /** They carry the session's token. */
  readonly headers: Readonly<Record<string, string>>;
  readonly body: Readonly<Record<string, unknown>>;
  readonly intervalMs: number;
  /** The service's codes by which the call or room is lost. */
  readonly invalidCodes: readonly number[];
}

export interface RtcBackgroundSession {
  readonly sessionId: string;
  readonly kind: 'call' | 'live';
  readonly active: true;
  readonly videoEnabled: boolean;
  readonly microphoneEnabled: boolean;
  readonly pictureInPictureEnabled: boolean;
  readonly title: string;
  readonly heartbeat?: RtcBackgroundHeartbeat;
}

export type RtcBackgroundEvent = { readonly sessionId: string } & (
  | { readonly type: 'heartbeatHealthy' | 'heartbeatInvalid' | 'pipDismissed' }
  | { readonly type: 'pipState'; readonly inPictureInPicture?: boolean }
  | { readonly type: 'pipUnavailable'; readonly message?: string }
  | { readonly type: 'error'; readonly code?: number; readonly message?: string }
);

/** Keeps a call or room running behind other apps. Builds may lack what is optional. */
export interface RtcBackground {
  setScreenAwake?(tag: string, isAwake: boolean): Promise<void>;
  updateSession(session: RtcBackgroundSession): Promise<{ readonly foregroundService: boolean }>;
  endSession(sessionId: string): Promise<void>;
  /** Whether it was entered. */
  enterPictureInPicture?(sessionId: string): Promise<boolean>;
  /** The session whose small window was closed while the app slept; told once. */
  takePendingDismissed(): Promise<string | null>;
}

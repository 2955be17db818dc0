/** How a connection stands. Each status but "CONNECTED" ends it. */
export type RealtimeStatus =
  | 'CONNECTED'
  /** The socket is gone, or the server can't take the login just now. */
  | 'DISCONNECTED'
  /** The server refuses the login. */
  | 'CONNECT_FAILED'
  /** Another login of the same user has taken this one's place. */
  | 'KICKED';

export interface RealtimeLogin {
  /** Holds a lease: it's as secret as the token. */
  readonly url: string;
  readonly userId: string;
  readonly token: string;
}

export interface RealtimeMessage {
  readonly sequence: number;
  readonly senderId: string;
  readonly clientNumber: string;
  readonly channelId: string;
  /** 1 between two people. */
  readonly channelType: number;
  /** Seconds since the epoch. */
  readonly sentAt: number;
  readonly payload: string;
}

export interface RealtimeEvents {
  status(status: RealtimeStatus): void;
  message(message: RealtimeMessage): void;
}

export interface RealtimeConnection {
  /** Nothing is reported any more, not even the end. */
  close(): void;
}

/** Opens a socket and logs in. A connection never comes back by itself: whoever wants another opens one. */
export type OpenRealtime = (login: RealtimeLogin, events: RealtimeEvents) => RealtimeConnection;

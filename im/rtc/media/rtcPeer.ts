/** Somebody in a room, as screens show them. */
export interface RtcPeer {
  readonly userId: string;
  /** This device's own entry. */
  readonly local: boolean;
  readonly audio: boolean;
  readonly video: boolean;
  readonly speaking: boolean;
  readonly mirrored: boolean;
  /** For `RtcVideoView`. */
  readonly streamURL?: string;
  /** Their camera is on, but can't be had; `ensurePeer` or `retryVideo` tries anew. */
  readonly videoSubscriptionFailed?: boolean;
}

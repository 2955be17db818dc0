/** Somebody else in the media room. */
export interface NativeLivePeer {
  readonly userId: string;
  readonly audio: boolean;
  readonly video: boolean;
  /** Their picture arrives here. */
  readonly videoSubscribed: boolean;
  readonly videoSubscriptionFailed?: boolean;
}

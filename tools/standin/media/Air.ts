/** What lies between the phones and the media server. */
export type Air = {
  /** Nothing comes through in either direction. */
  isSilent: boolean;
  /** The share of packets that are said to be lost, from 0 to 1. */
  loss: number;
};

import type { ImLiveMicRequest, ImLiveRoomHost } from '@/im/model/live/liveSpeakers';

export interface MicQueueState {
  /** All requests and speakers, for who manages the room. */
  readonly requests: readonly ImLiveMicRequest[];
  readonly hosts: readonly ImLiveRoomHost[];
  /** The user's own. */
  readonly ownRequest: ImLiveMicRequest | null;
  readonly isBusy: boolean;
  readonly isModerating: boolean;
  /** Grows when a failed promotion is to be tried again. */
  readonly retryTick: number;
}

export const EMPTY_QUEUE: MicQueueState = {
  requests: [],
  hosts: [],
  ownRequest: null,
  isBusy: false,
  isModerating: false,
  retryTick: 0,
};

/** How soon the user's own request is looked at again. */
export function ownRequestPeriod(request: ImLiveMicRequest | null): number {
  if (request?.status === 'pending') return 3000;
  return request?.status === 'approved' || request?.status === 'invited' ? 5000 : 10_000;
}

/** How soon the whole queue is. */
export function queuePeriod({ requests, hosts }: MicQueueState): number {
  if (requests.some(({ status }) => status === 'pending')) return 3000;
  return hosts.length > 0 ? 5000 : 10_000;
}

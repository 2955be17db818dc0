import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { LiveMicQueue } from './LiveMicQueue';

/** What managers of a room do with its microphones. */
export class MicModeration {
  /** One action for each member at a time. */
  private readonly running = new Set<string>();

  constructor(
    private readonly queue: LiveMicQueue,
    /** Reads the whole queue anew. */
    private readonly reload: () => Promise<unknown>,
  ) {}

  /** For the polling of the whole queue. After an action only a fresh reading tells what became of it. */
  async load(isValid: () => boolean, isFresh = false): Promise<void> {
    const { queue } = this;
    const { service, readHosts, expectPeer, input } = queue.ports;
    const [requests, hosts] = await Promise.allSettled([
      service.listImLiveMicRequests(queue.roomId),
      readHosts(queue.roomId, isFresh),
    ]);
    if (!isValid() || !queue.isCurrent() || !input().canManage) return;
    if (requests.status === 'rejected') throw requests.reason;
    if (hosts.status === 'rejected') throw hosts.reason;
    const speakers = hosts.value.filter(({ role }) => role === 'cohost');
    const held = queue.getState();
    queue.showQueue({
      requests: keepSame(held.requests, requests.value),
      hosts: keepSame(held.hosts, speakers),
    });
    for (const { userId } of speakers) expectPeer(userId, input().broadcastMode);
  }

  readonly review = (requestId: string | number, action: 'approve' | 'reject'): Promise<void> =>
    this.act(`${requestId}:${action}`, 'social.liveMicReviewFailed', () =>
      this.queue.ports.service.reviewImLiveMic(requestId, action),
    );

  readonly disconnectHost = (userId: string): Promise<void> =>
    this.act(`disconnect:${userId}`, 'social.liveMicDisconnectFailed', () =>
      this.queue.ports.service.updateImLiveRoomHost(this.queue.roomId, userId, false),
    );

  readonly setMemberMicrophoneMuted = async (userId: string, muted: boolean): Promise<void> => {
    const { queue } = this;
    if (!queue.ports.input().canManage) return;
    await this.act(`microphone:${userId}`, 'social.liveMicrophoneUpdateFailed', async () => {
      queue.showQueue({ isModerating: true });
      try {
        await queue.ports.service.updateImLiveMicrophone(queue.roomId, userId, muted);
      } catch (error) {
        // It may have taken hold all the same.
        if (queue.isCurrent()) void this.reload();
        throw error;
      } finally {
        queue.showQueue({ isModerating: false });
      }
    });
  };

  readonly clearQueue = async (): Promise<void> => {
    const { queue } = this;
    if (!queue.ports.input().canManage) return;
    await queue.actAlone('social.liveQueueClearFailed', async () => {
      await queue.ports.service.clearImLiveMicRequests(queue.roomId);
      if (queue.isCurrent()) await this.reload();
    });
  };

  private act(key: string, failure: MessageKey, action: () => Promise<unknown>): Promise<void> {
    if (this.running.has(key)) return Promise.resolve();
    return this.queue.actOn(failure, async () => {
      this.running.add(key);
      try {
        await action();
        if (this.queue.isCurrent()) await this.reload();
      } finally {
        this.running.delete(key);
      }
    });
  }
}

/** A poll without news draws nothing. */
function keepSame<T>(held: readonly T[], found: readonly T[]): readonly T[] {
  return JSON.stringify(held) === JSON.stringify(found) ? held : found;
}

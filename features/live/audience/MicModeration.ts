/*
 * Lets managers approve, reject, mute and remove speakers, and writes the request list and the
 * speakers into the shared LiveMicQueue. Actions on single members go through act, which reloads
 * the queue afterwards and uses the fresh state to decide whether a failure was real. Clearing the
 * whole queue goes through actAlone instead, so it excludes the manager's own microphone actions.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { keepSame } from './keepSame';
import type { LiveMicQueue } from './LiveMicQueue';
import type { MicQueueState } from './micQueueState';

interface Moderation {
  readonly run: () => Promise<unknown>;
  /** Whether it has taken hold: an answer can get lost. */
  readonly isDone: (queue: MicQueueState) => boolean;
}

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
    // Asked before the rejections are thrown, so a failed reading for a room that was left, or by
    // someone who no longer manages it, stays silent.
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

  readonly review = (requestId: string | number, action: 'approve' | 'reject'): Promise<void> => {
    // Looked up before the action runs: the reload may take the request off the list, and its
    // userId is then needed to find the new speaker.
    const asked = this.queue.getState().requests.find(({ id }) => id === requestId);
    return this.act(`${requestId}:${action}`, 'social.liveMicReviewFailed', {
      run: () => this.queue.ports.service.reviewImLiveMic(requestId, action),
      isDone: ({ requests, hosts }) =>
        action === 'approve'
          ? hosts.some(({ userId }) => userId === asked?.userId)
          : !requests.some(({ id }) => id === requestId),
    });
  };

  readonly disconnectHost = (speakerId: string): Promise<void> =>
    this.act(`disconnect:${speakerId}`, 'social.liveMicDisconnectFailed', {
      run: () => this.queue.ports.service.updateImLiveRoomHost(this.queue.roomId, speakerId, false),
      isDone: ({ hosts }) => !hosts.some(({ userId }) => userId === speakerId),
    });

  readonly setMemberMicrophoneMuted = async (speakerId: string, muted: boolean): Promise<void> => {
    const { queue } = this;
    if (!queue.ports.input().canManage) return;
    await this.act(`microphone:${speakerId}`, 'social.liveMicrophoneUpdateFailed', {
      run: async () => {
        queue.showQueue({ isModerating: true });
        try {
          await queue.ports.service.updateImLiveMicrophone(queue.roomId, speakerId, muted);
        } finally {
          queue.showQueue({ isModerating: false });
        }
      },
      // An undefined microphoneMuted counts as not muted, so unmuting is done when the field is
      // missing, while muting needs a literal true.
      isDone: ({ hosts }) =>
        hosts.some((one) => one.userId === speakerId && (one.microphoneMuted === true) === muted),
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

  private act(key: string, failure: MessageKey, { run, isDone }: Moderation): Promise<void> {
    if (this.running.has(key)) return Promise.resolve();
    const { queue } = this;
    // The key is added inside the callback, so an action that actOn turns down leaves no key
    // behind to block the next try.
    return queue.actOn(failure, async () => {
      this.running.add(key);
      try {
        // The reload is awaited before the catch, so isDone judges fresh lists. If the answer to
        // rejecting request 7 is lost but the reloaded list lacks 7, no error is shown. A reload
        // that throws ends up in the same check.
        await run().finally(async () => {
          if (queue.isCurrent()) await this.reload();
        });
      } catch (error) {
        if (!isDone(queue.getState())) throw error;
      } finally {
        this.running.delete(key);
      }
    });
  }
}

/*
 * Keeps one user's microphone request for a room in step with the native audio connection. loadOwn
 * brings in what the service reports, while request, respondInvitation and disconnect go through
 * actAlone, which runs one of them at a time. Both paths change ownRequest, and settle compares it
 * with the connection to start promote or stopSpeaking. Two shared markers guard the asynchronous
 * work: generation makes readings and promotions begun before an own action stale, and target
 * holds the id of the request that may be turned into a seat.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveMicRequest } from '@/im/model/live/liveSpeakers';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { liveFailureText } from '../broadcast/liveFailure';
import { requireCapture } from '../broadcast/requireCapture';
import { keepSame } from './keepSame';
import { LostAnswer } from './LostAnswer';
import type { MicQueuePorts } from './micPorts';
import { EMPTY_QUEUE, type MicQueueState } from './micQueueState';

/**
 * Milliseconds between a failed promotion and the state change that invites another try.
 */
const RETRY_MS = 3000;

/** One user's way to a room's microphone, and back. */
export class LiveMicQueue extends StateHolder<MicQueueState> {
  /** What was read before the last own action is older than it. */
  private generation = 0;
  /** The own request that is to become a seat: one that was only found isn't. */
  private target: ImLiveMicRequest['id'] | null = null;
  private readonly lost = new LostAnswer();
  /** The screen says that an own action failed. */
  private tellsFailure = false;
  /**
   * Identity of the running promotion; while it is set, settle starts no second one.
   */
  private promotion: object | null = null;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    readonly roomId: string,
    readonly ports: MicQueuePorts,
  ) {
    super(EMPTY_QUEUE);
  }

  get isConnected(): boolean {
    const { roomId, connected } = this.ports.cohost();
    return roomId === this.roomId && connected;
  }

  readonly isCurrent = () => this.ports.isCurrent() && this.ports.input().enabled;
  /**
   * Starting an action needs isActive too, but finishing one needs only isCurrent, so an answer
   * still counts if the screen turns inactive meanwhile.
   */
  private readonly mayAct = () => this.isCurrent() && this.ports.input().isActive;

  /** The queue is used no more, or by somebody else. */
  end(): void {
    clearTimeout(this.retryTimer);
    // Raising the generation drops a loadOwn that is still waiting and ends a promotion at its
    // next check.
    this.generation += 1;
    this.promotion = null;
    this.target = null;
  }

  /** For the polling of the own request. */
  async loadOwn(isValid: () => boolean): Promise<void> {
    // Remembered before the await: if the reading starts at generation 4 and an own action makes
    // it 5, the result is older than that action and is dropped.
    const { generation } = this;
    const found = (await this.ports.service.getImLiveMicRequest(this.roomId)) ?? null;
    if (!isValid() || !this.isCurrent() || generation !== this.generation) return;
    // A hit disarms the watcher, so isFoundIn is asked once and its result kept for both uses
    // below.
    const wasLost = found !== null && this.lost.isFoundIn(found);
    if (wasLost) this.target = found.id;
    const held = this.getState().ownRequest;
    const ownRequest = keepSame(held, found);
    this.change({ ownRequest });
    // Only its answer was lost: there is nothing to be tried again.
    if (this.tellsFailure && (wasLost || ownRequest !== held)) this.tellNoFailure();
    if (this.isConnected && found?.status === 'approved') this.expectCreator();
    // The same request as before may count now.
    this.settle();
  }

  readonly request = (): Promise<void> =>
    this.actAlone('social.liveMicRequestFailed', async () => {
      // The permission step can take a while, so isCurrent is asked again after it and nothing is
      // sent for a room that was left.
      await this.requireMicrophone();
      if (!this.isCurrent()) return;
      this.take(await this.lost.watch(this.ports.service.requestImLiveMic(this.roomId)));
    });

  readonly respondInvitation = async (decision: 'accept' | 'reject'): Promise<void> => {
    const { ownRequest } = this.getState();
    if (ownRequest?.status !== 'invited') return;
    await this.actAlone('social.liveMicInviteFailed', async () => {
      const accepts = decision === 'accept';
      // Only a yes is watched for a lost answer. A no also ends any earlier wait, so a request
      // found later isn't taken for the user's own.
      if (accepts) await this.requireMicrophone();
      else this.lost.forget();
      if (!this.isCurrent()) return;
      const answer = this.ports.service.decideImLiveMicInvitation(ownRequest.id, decision);
      this.take(await (accepts ? this.lost.watch(answer) : answer));
    });
  };

  /** Takes the request back, or steps down. */
  readonly disconnect = async (options: { stayInRoom?: boolean } = {}): Promise<void> => {
    const { ownRequest } = this.getState();
    if (!ownRequest) return;
    await this.actAlone('social.liveMicDisconnectFailed', async () => {
      const wasSpeaker = ownRequest.status === 'approved';
      // Cleared before the first await, so that a promotion still under way fails its check
      // instead of putting the user on air.
      this.target = null;
      this.lost.forget();
      if (wasSpeaker) await this.stopSpeaking();
      if (!this.isCurrent()) return;
      await this.ports.service.reviewImLiveMic(ownRequest.id, 'cancel');
      if (!this.isCurrent()) return;
      // A second raise after actAlone's own: a reading begun while the cancel was under way could
      // still bring back the old status.
      this.generation += 1;
      this.change({ ownRequest: { ...ownRequest, status: 'cancelled' } });
      if (wasSpeaker && options.stayInRoom !== false) {
        await this.ports.input().resumeAudienceAfterCohost();
      }
    });
  };

  /** After every change of anything it asks: on air, off air, or neither. */
  readonly settle = (): void => {
    // On air without an approved request leads to stopSpeaking; off air with an approved one leads
    // to promote, but only if it is the target. An approved request with id 7 and a null target
    // stays off air. While an own action runs, neither happens.
    const { ownRequest, isBusy } = this.getState();
    if (isBusy || !this.isCurrent()) return;
    const isApproved = ownRequest?.status === 'approved';
    if (this.isConnected) {
      if (!isApproved) void this.stopSpeaking(true);
      return;
    }
    const isWanted = isApproved && this.target === ownRequest.id && !this.promotion;
    const { audienceJoined } = this.ports.input();
    if (isWanted && audienceJoined && this.mayAct() && !this.ports.cohost().busy) {
      void this.promote(ownRequest);
    }
  };

  private async promote(request: ImLiveMicRequest): Promise<void> {
    const { ports, roomId, generation } = this;
    const promotion = {};
    this.promotion = promotion;
    const isCurrent = () =>
      this.isCurrent() && generation === this.generation && this.target === request.id;
    try {
      const hosts = await ports.readHosts(roomId, true);
      if (!isCurrent()) return;
      const seat = hosts.find(({ role, userId }) => role === 'cohost' && userId === request.userId);
      // Approved but without a cohost seat in the list: the request is marked as cancelled here,
      // so settle doesn't try it again.
      if (!seat) {
        this.changeOwn(request, { status: 'cancelled' });
        return;
      }
      // The seat's own value wins and the request's fills in only for undefined. With undefined on
      // the seat and true on the request, the microphone starts muted.
      const { microphoneMuted = request.microphoneMuted } = seat;
      this.changeOwn(request, { microphoneMuted });
      const microphone = ports.input().microphoneEnabled && microphoneMuted !== true;
      await ports.media.startNativeLiveCohost(roomId, isCurrent, microphone);
      if (isCurrent()) this.expectCreator();
    } catch (error) {
      this.report(error, 'promote');
      if (!isCurrent()) return;
      this.tell(error, 'social.liveMicConnectFailed');
      clearTimeout(this.retryTimer);
      // The timer doesn't promote by itself. It changes retryTick, and a settle after that finds
      // promotion cleared by the finally below.
      this.retryTimer = setTimeout(() => {
        if (isCurrent()) this.change({ retryTick: this.getState().retryTick + 1 });
      }, RETRY_MS);
    } finally {
      // After end, a newer promotion may hold the field, and a late older one must not clear it.
      if (this.promotion === promotion) this.promotion = null;
    }
  }

  /**
   * Failures are reported but not thrown, so disconnect goes on to cancel the request even when
   * stopping fails.
   */
  private async stopSpeaking(tells = false): Promise<void> {
    try {
      await this.ports.media.stopNativeLiveCohost(this.roomId, this.isCurrent);
    } catch (error) {
      // Whoever has left the room is off air already.
      if (error instanceof Error && error.message === 'RTC_ROOM_NOT_JOINED') return;
      this.report(error, 'demote');
      if (tells && this.isCurrent()) this.tell(error, 'social.liveMicDisconnectFailed');
    }
  }

  /** Runs one of the user's own actions at a time. */
  async actAlone(failure: MessageKey, action: () => Promise<void>): Promise<void> {
    // A second action while one is running is dropped, not queued.
    if (this.getState().isBusy || !this.mayAct()) return;
    this.generation += 1;
    this.change({ isBusy: true });
    this.tellNoFailure();
    try {
      await action();
    } catch (error) {
      if (!this.isCurrent()) return;
      this.tell(error, failure);
      // Lets loadOwn clear the message once a reading brings news.
      this.tellsFailure = true;
    } finally {
      this.change({ isBusy: false });
    }
  }

  /** For the actions on others, which don't wait for each other. */
  async actOn(failure: MessageKey, action: () => Promise<void>): Promise<void> {
    // Leaves generation and isBusy alone, so acting on others neither outdates readings of the own
    // request nor blocks own actions.
    if (!this.mayAct()) return;
    this.ports.input().onError(null);
    try {
      await action();
    } catch (error) {
      if (this.isCurrent()) this.tell(error, failure);
    }
  }

  showQueue(changes: Partial<Pick<MicQueueState, 'requests' | 'hosts' | 'isModerating'>>): void {
    this.change(changes);
  }

  private take(request: ImLiveMicRequest | undefined): void {
    if (!this.isCurrent() || !request) return;
    this.generation += 1;
    // An invitation still needs a yes, so it is no target; a pending request with id 12 makes 12
    // the target.
    this.target = request.status === 'invited' ? null : request.id;
    this.change({ ownRequest: request });
  }

  private changeOwn(request: ImLiveMicRequest, changes: Partial<ImLiveMicRequest>): void {
    const { ownRequest } = this.getState();
    // The held request may have been replaced during an await; changes meant for another id are
    // dropped.
    if (ownRequest?.id !== request.id) return;
    this.change({ ownRequest: keepSame(ownRequest, { ...ownRequest, ...changes }) });
  }

  private requireMicrophone(): Promise<void> {
    const wanted = { microphone: true, camera: false };
    return requireCapture(this.ports.askPermissions, wanted, 'social.liveMicPermission');
  }

  private expectCreator(): void {
    const { creatorUserId, broadcastMode } = this.ports.input();
    this.ports.expectPeer(creatorUserId, broadcastMode);
  }

  private tellNoFailure(): void {
    this.tellsFailure = false;
    this.ports.input().onError(null);
  }

  private tell(error: unknown, failure: MessageKey): void {
    this.ports.input().onError(liveFailureText(error, failure));
  }

  private report(error: unknown, operation: string): void {
    captureError(error, { operation: `native_im_live_mic_${operation}`, roomId: this.roomId });
  }
}

/*
 * Takes a viewer into a room, shows how that went, and brings them back after a loss. join, follow
 * and resumeAfterCohost all lead to attempt, which runs enter and hands its failures to fail. Each
 * attempt has a number, and after each wait it goes on only if that number is still the newest.
 * watch must be called whenever the connection changes; it compares the session with what was last
 * seen. A room that is gone sets unavailable, and the next attempt takes that back.
 */
import { AppBusinessError } from '@/api/http/errors';
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { NativeImRuntimeError } from '@/im/transport/runtimeErrors';
import { t } from '@/ui/i18n/t';
import type { BroadcastScreen } from '../broadcast/broadcastPorts';
import { liveFailureText } from '../broadcast/liveFailure';
import { nativeLiveErrorDetails } from '../media/liveDebugLog';
import { normalizeNativeLiveBroadcastMode } from '../media/liveMediaState';
import type * as liveSession from '../media/liveSession';
import { StageLog } from './StageLog';

export interface LiveAudiencePorts {
  /** Whether the user still messages, watches this room, and may not host it. */
  readonly isCurrent: () => boolean;
  readonly isFocused: () => boolean;
  /** As the room's screen knows it. */
  readonly room: () => ImLiveRoomAccess | undefined;
  readonly screen: () => BroadcastScreen;
  readonly isSignedIn: () => boolean;
  readonly readRoom: () => Promise<ImLiveRoomAccess | undefined>;
  /** Messages are open on one phone at a time: only the user's wish takes them from another. */
  readonly connectMessaging: (isUsersWish: boolean) => Promise<unknown>;
  readonly joinComments: () => Promise<unknown>;
  readonly media: Pick<
    typeof liveSession,
    | 'getNativeLiveRoomSession'
    | 'joinNativeLiveAudience'
    | 'leaveNativeLiveRoom'
    | 'expectNativeLiveMix'
  >;
}

/**
 * Only 'asked' lets connectMessaging act as the user's wish, and only 'after-cohost' may overtake
 * an attempt under way.
 */
type JoinReason = 'asked' | 'automatic' | 'after-cohost';

/** The messaging service's own word for a room that is gone. */
const CHATROOM_GONE = 23410;
/**
 * Business codes that end the visit, where other failures leave the user waiting.
 */
const CLOSED_CODES: readonly number[] = [40001, 40004, 40005];
/** Somebody who becomes a speaker leaves and comes back at once. */
const LOSS_DELAY_MS = 1000;

/** One viewer's way into a room, and back into it. */
export class LiveAudience extends StateHolder<{ readonly unavailable: boolean }> {
  /**
   * The number of the newest attempt. Raising it outdates whatever still runs.
   */
  private attempts = 0;
  private isJoining = false;
  private hasBegun = false;
  private wasJoined = false;
  private hasToldLoss = false;
  private lossTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private readonly roomId: string,
    private readonly ports: LiveAudiencePorts,
  ) {
    super({ unavailable: false });
  }

  /** The user asks for it. */
  readonly join = (): Promise<void> => this.attempt('asked');

  /** By itself, whenever the room or the phone gives reason to. The first time the user has opened the room. */
  readonly follow = (): Promise<void> => this.attempt(this.hasBegun ? 'automatic' : 'asked');

  /** Back among the audience: as a speaker one had other rights. */
  readonly resumeAfterCohost = (): Promise<void> => this.attempt('after-cohost');

  /** What is under way counts no more. */
  abandon(): void {
    // The running attempt no longer matches, so it also leaves isJoining alone when it ends; hence
    // the reset here.
    this.attempts += 1;
    this.isJoining = false;
    clearTimeout(this.lossTimer);
  }

  /** For each change of the room's connection: a loss that nobody repairs is told, or repaired. */
  watch(): void {
    const { ports, roomId } = this;
    const { joined, shouldRecoverAudience } = ports.media.getNativeLiveRoomSession(roomId);
    // Only the step from joined to not joined is a loss. Someone who never got in, or whose loss
    // was already seen, gives false.
    const isLost = this.wasJoined && !joined;
    this.wasJoined = joined;
    // Whoever becomes a speaker joins by another way.
    if (joined && this.hasToldLoss) void this.follow();
    if (!isLost || !ports.isCurrent() || ports.room()?.broadcastStatus !== 'live') return;
    if (shouldRecoverAudience) {
      ports.screen().setStatus('joining');
      void this.follow();
      return;
    }
    // The timer isn't stopped when the connection returns, so tellLoss asks the session again
    // before it says anything.
    clearTimeout(this.lossTimer);
    this.lossTimer = setTimeout(() => this.tellLoss(), LOSS_DELAY_MS);
  }

  private tellLoss(): void {
    const { ports, roomId } = this;
    const { joined } = ports.media.getNativeLiveRoomSession(roomId);
    if (joined || this.isJoining || !ports.isCurrent()) return;
    if (ports.room()?.broadcastStatus !== 'live') return;
    this.hasToldLoss = true;
    ports.screen().setStatus('waiting');
    ports.screen().setError(t('social.liveMediaDisconnected'));
  }

  private async attempt(reason: JoinReason): Promise<void> {
    const { ports, roomId } = this;
    const isAfterCohost = reason === 'after-cohost';
    // These checks and the raised flags come before the first await, so of two calls in a row the
    // second finds isJoining set.
    if (!ports.isFocused() || !ports.room() || !ports.isCurrent()) return;
    if ((this.isJoining && !isAfterCohost) || !ports.isSignedIn()) return;
    this.attempts += 1;
    const number = this.attempts;
    // Example: attempt 3 waits when a cohost steps down and starts 4. From then on 3 is not
    // current, shows nothing more, and leaves isJoining to 4.
    const isCurrent = () => number === this.attempts && ports.isCurrent();
    this.isJoining = true;
    this.hasBegun = true;
    this.hasToldLoss = false;
    this.change({ unavailable: false });
    const screen = ports.screen();
    const { joined } = ports.media.getNativeLiveRoomSession(roomId);
    // Whoever still hears the room keeps the status they see, without a moment of 'joining'.
    if (isAfterCohost || !joined) screen.setStatus('joining');
    screen.setError(null);
    const log = new StageLog(number, roomId);
    try {
      await this.enter(reason, isCurrent, log);
      log.add('audience.attempt-finished', { current: isCurrent() });
    } catch (error) {
      log.add('audience.attempt-failed', {
        failedStage: log.stage,
        ...nativeLiveErrorDetails(error),
      });
      // The failure of an outdated attempt goes into the stage log alone.
      if (isCurrent()) await this.fail(error, isCurrent);
    } finally {
      if (number === this.attempts) this.isJoining = false;
    }
  }

  /**
   * Reads the room anew, as the screen may lag behind. No room or 'ended' closes the visit, any
   * status but 'live' waits, and 'live' goes on to messaging, comments and sound.
   */
  private async enter(reason: JoinReason, isCurrent: () => boolean, log: StageLog): Promise<void> {
    const { ports, roomId } = this;
    const room = await log.run('access', ports.readRoom);
    if (!isCurrent()) return;
    const status = room?.broadcastStatus;
    if (!room || status === 'ended') {
      await this.leave('ended');
      if (isCurrent()) this.close();
      return;
    }
    if (status !== 'live') {
      await this.leave('paused');
      if (!isCurrent()) return;
      ports.screen().setStatus('waiting');
      ports.screen().setError(null);
      // The screen is asked to read again only if it knows another status than the service has
      // just given.
      if (status !== ports.room()?.broadcastStatus) this.refresh();
      return;
    }
    await log.run('im-connect', () => ports.connectMessaging(reason === 'asked'));
    if (!isCurrent()) return;
    // Not waited for: a room without comments can still be heard, so a failure is only reported.
    ports.joinComments().catch((error) => this.report(error, 'comment_join'));
    await log.run('rtc-join', async () => {
      // The speaker's session has to be left before the viewer's can begin. Unlike in leave, a
      // failure here ends the attempt. Leaving takes time, so the next line checks again.
      if (reason === 'after-cohost') await ports.media.leaveNativeLiveRoom(roomId);
      if (isCurrent()) await ports.media.joinNativeLiveAudience(roomId);
    });
    if (!isCurrent()) return;
    this.show(room);
    log.add('audience.status-live');
  }

  private show({ broadcastMode, creatorUserId }: ImLiveRoomAccess): void {
    const mode = normalizeNativeLiveBroadcastMode(broadcastMode);
    this.ports.media.expectNativeLiveMix(mode, creatorUserId);
    // Set here and not left to watch, so that a drop before the next watch still counts as a loss.
    this.wasJoined = true;
    this.ports.screen().setStatus('live');
  }

  /**
   * A closed room is left and shut. Other errors are reported, and then the session decides: a
   * viewer who is still joined to a live room sees 'live', the rest wait with a text.
   */
  private async fail(error: unknown, isCurrent: () => boolean): Promise<void> {
    if (isClosed(error)) {
      await this.leave('denied');
      if (isCurrent()) this.close();
      return;
    }
    const businessCode = error instanceof AppBusinessError ? error.code : undefined;
    const { roomId } = this;
    captureError(error, { operation: 'native_im_live_audience', roomId, businessCode });
    const room = this.ports.room();
    const { joined } = this.ports.media.getNativeLiveRoomSession(roomId);
    if (joined && room?.broadcastStatus === 'live') {
      // It is heard all the same.
      this.show(room);
      return;
    }
    this.ports.screen().setStatus('waiting');
    this.ports.screen().setError(liveFailureText(error, 'social.liveWait'));
  }

  private close(): void {
    this.change({ unavailable: true });
    this.ports.screen().setStatus('ended');
    this.ports.screen().setError(null);
    this.refresh();
  }

  private refresh(): void {
    this.ports
      .screen()
      .refresh()
      .catch((error) => this.report(error, 'audience_refresh'));
  }

  /**
   * Never fails, so closing or waiting goes on even where the media could not be left.
   */
  private async leave(reason: string): Promise<void> {
    await this.ports.media
      .leaveNativeLiveRoom(this.roomId)
      .catch((error) => this.report(error, `${reason}_leave`));
  }

  private report(error: unknown, operation: string): void {
    captureError(error, { operation: `native_im_live_${operation}`, roomId: this.roomId });
  }
}

/**
 * A code counts only with its own kind of error: 23410 from the messaging runtime, 40005 from the
 * business service.
 */
function isClosed(error: unknown): boolean {
  return error instanceof NativeImRuntimeError
    ? error.code === CHATROOM_GONE
    : error instanceof AppBusinessError && CLOSED_CODES.includes(error.code);
}

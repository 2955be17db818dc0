/*
 * Keeps at most one live room connected and copies its state into the stores that views read. A
 * join takes a media lease, creates a session, puts both into one entry and connects it. From then
 * on, changes of the media reach the stores through updateMedia, and connection states through
 * followState. Leaving, switching rooms and a connection that ends by itself share one teardown.
 * The two markers outlive the entry, so that a broadcast or a watched room can be resumed. Code
 * that awaits must check afterwards that its entry is still the current one.
 */
import { captureError } from '@/api/log/captureError';
import type { RtcConnectionState } from '@/im/rtc/media/mediaSession';
import { keepPeers } from '@/im/rtc/media/PeerList';
import { NativeImMediaBusyError, type NativeImMediaLease } from '@/im/rtc/mediaLease';
import { getNativeLiveCohostState, NO_COHOST, setNativeLiveCohostState } from './liveCohostState';
import { deriveMediaState, type LiveMedia, type NativeLiveRoomEntry } from './liveEntry';
import {
  DEFAULT_LIVE_PREVIEW_MIRRORS,
  type LiveCameraFacing,
  setNativeLiveMediaState,
} from './liveMediaState';
import { setNativeLiveOnAir } from './liveOnAir';
import { clearNativeLivePeers, updateNativeLivePeers } from './livePeers';
import { IDLE_LIVE_ROOM, setNativeLiveRoomSnapshot } from './liveRoomSnapshot';

export interface LiveConnectionPorts {
  /** Null while nobody messages. */
  readonly userId: () => string | null;
  /** Gives a test that holds as long as the login of this moment. */
  readonly captureIdentity: () => () => boolean;
  readonly acquireLease: () => NativeImMediaLease | null;
  readonly createSession: (
    userId: string,
    isCurrent: () => boolean,
    onState: (state: RtcConnectionState) => void,
  ) => LiveMedia;
}

interface Marker {
  readonly roomId: string;
  readonly userId: string;
}

const stale = () => new Error('RTC_SESSION_IDENTITY_STALE');

/** The device's one connection to a live room. Everything that a room's screen does goes through it. */
export class LiveConnection {
  entry: NativeLiveRoomEntry | null = null;
  facing: LiveCameraFacing = 'back';
  /** A broadcast that was on air, and may go on. */
  hostMarker: Marker | null = null;
  /** Somebody watched until the connection ended by itself. */
  audienceMarker: Marker | null = null;
  /** The room that was asked for last. Whoever waits for another one to close compares it. */
  private wish: { readonly roomId: string } | null = null;

  constructor(private readonly ports: LiveConnectionPorts) {}

  /** Two that ask for one room share its connection. */
  async join(roomId: string, asHost: boolean): Promise<LiveMedia> {
    // Two joins for one room get the same object, so both may go on after a wait. A leave in
    // between drops it and a later join makes a new one, so the older join fails even for the same
    // room.
    const wish = this.wishFor(roomId);
    // A loop, because another join may have put its own entry in place during the wait. If that is
    // for the same room, the next pass shares it.
    while (this.entry) {
      const { entry } = this;
      if (entry.roomId === roomId && !entry.closing) return entry.ready;
      // Recovery markers stay when this very room is still closing, and go when another room is
      // given up for it.
      await this.close(undefined, entry.roomId === roomId);
      if (this.wish !== wish) throw stale();
    }
    // Nothing awaits from here until the entry is set, so two joins can't both find the place
    // empty and each take a lease.
    const userId = this.ports.userId();
    if (!userId) throw stale();
    const isIdentityCurrent = this.ports.captureIdentity();
    const lease = this.ports.acquireLease();
    if (!lease) throw new NativeImMediaBusyError();
    const isCurrent = () => isIdentityCurrent() && this.ports.userId() === userId;
    const session = this.ports.createSession(userId, isCurrent, (state) =>
      this.followState(session, asHost, state),
    );
    const entry: NativeLiveRoomEntry = {
      roomId,
      userId,
      session,
      lease,
      ready: Promise.resolve(session),
      peers: [],
      publicationRevision: 0,
      previewMirrors: DEFAULT_LIVE_PREVIEW_MIRRORS,
      connectionState: 'connecting',
    };
    this.entry = entry;
    this.facing = 'back';
    // Runs up to its first await at once, so the placeholder promise is replaced before another
    // join can return it.
    entry.ready = this.connect(entry);
    return entry.ready;
  }

  /** As a speaker one joins anew, with other rights. Who hosts the room stays known. */
  async rejoinAsSpeaker(roomId: string): Promise<LiveMedia> {
    const wish = this.wishFor(roomId);
    // Read before the close, since the next entry starts without a host.
    const hostUserId = this.entry?.roomId === roomId ? this.entry.hostUserId : undefined;
    await this.close(roomId, false);
    if (this.wish !== wish) throw stale();
    const joining = this.join(roomId, true);
    // With the place free, join has already set the new entry when it returns its promise. The
    // host is thus known before the first updateMedia derives the media state from it.
    if (this.entry?.roomId === roomId) this.entry.hostUserId ??= hostUserId;
    return joining;
  }

  /** Without a room's id it leaves whichever is joined. */
  leave(roomId?: string, keepRecovery = false): Promise<void> {
    // A join that still waits for a close then fails instead of bringing the room back.
    if (!roomId || this.wish?.roomId === roomId) this.wish = null;
    return this.close(roomId, keepRecovery);
  }

  /** The joined room, if it is this one. */
  require(roomId?: string): NativeLiveRoomEntry {
    const { entry } = this;
    if (!entry || entry.closing || (roomId !== undefined && entry.roomId !== roomId)) {
      throw new Error('RTC_ROOM_NOT_JOINED');
    }
    return entry;
  }

  /** For after each wait. */
  requireStill(entry: NativeLiveRoomEntry): void {
    // An entry that is closing but not yet removed still passes. Whoever must stop then has to
    // check closing too.
    if (this.entry !== entry) throw stale();
  }

  updateOnAir(): void {
    // The marker keeps this true while a lost connection may be resumed. The flag covers a
    // speaker, who gets no marker.
    setNativeLiveOnAir(this.hostMarker !== null || this.entry?.publishing === true);
  }

  updateSnapshot(): void {
    const { entry, facing } = this;
    this.updateOnAir();
    if (!entry) {
      setNativeLiveRoomSnapshot(IDLE_LIVE_ROOM);
      return;
    }
    const { session, previewMirrors, connectionState } = entry;
    setNativeLiveRoomSnapshot({
      roomId: entry.roomId,
      room: session,
      peers: entry.peers,
      preview: session.preview,
      cameraBeautyEnabled: session.cameraBeautyEnabled,
      cameraFacing: facing,
      previewMirror: previewMirrors[facing],
      previewMirrors,
      connectionState,
    });
  }

  /** Tells all stores what the room's media are now. */
  updateMedia(entry: NativeLiveRoomEntry): void {
    // A late event of an earlier session must not overwrite what the stores say of the next room.
    if (this.entry !== entry) return;
    const peers = keepPeers(entry.peers, entry.session.peers());
    entry.peers = peers;
    const cameraEnabled = peers.some(({ local, video }) => local && video);
    const cohost = getNativeLiveCohostState();
    if (cohost.roomId === entry.roomId && cohost.connected) {
      // Each write to this store signals its readers, so an unchanged camera isn't written.
      if (cohost.cameraEnabled !== cameraEnabled) {
        setNativeLiveCohostState({ ...cohost, cameraEnabled });
      }
    }
    updateNativeLivePeers(entry.session, entry.roomId, peers);
    this.updateSnapshot();
    setNativeLiveMediaState(deriveMediaState(peers, entry.hostUserId));
  }

  private wishFor(roomId: string): { readonly roomId: string } {
    if (this.wish?.roomId !== roomId) this.wish = { roomId };
    return this.wish as { readonly roomId: string };
  }

  private async connect(entry: NativeLiveRoomEntry): Promise<LiveMedia> {
    const { roomId, session, lease } = entry;
    try {
      await lease.ready();
      await session.connect({ roomId });
      this.requireStill(entry);
      session.subscribe(() => this.updateMedia(entry));
      this.updateMedia(entry);
      if (this.audienceMarker?.roomId === roomId) this.audienceMarker = null;
      return session;
    } catch (error) {
      // What failed first is what counts.
      await session.disconnect().catch(() => {});
      // Waits for the disconnect to settle, so that the next holder doesn't overlap with this
      // session.
      lease.release();
      // A teardown may have removed this entry meanwhile, and another room may have taken its
      // place.
      if (this.entry === entry) {
        this.entry = null;
        this.updateSnapshot();
      }
      throw error;
    }
  }

  private followState(session: LiveMedia, asHost: boolean, state: RtcConnectionState): void {
    const { entry } = this;
    // A state that arrives during teardown is ignored too: after a deliberate leave, an 'ended'
    // must not set a marker for resuming.
    if (entry?.session !== session || entry.closing) return;
    entry.connectionState = state;
    if (state === 'ended') {
      const { roomId, userId } = entry;
      const { recoveryAllowed } = session;
      if (!asHost && recoveryAllowed) this.audienceMarker = { roomId, userId };
      this.close(roomId, recoveryAllowed).catch((error) =>
        captureError(error, { operation: 'native_live_transport_cleanup', roomId }),
      );
    }
    // Whoever is there already is no newcomer a moment later.
    if (state === 'connected') entry.peers = keepPeers(entry.peers, session.peers());
    this.updateSnapshot();
  }

  private close(roomId: string | undefined, keepRecovery: boolean): Promise<void> {
    if (!keepRecovery) {
      // Without a room's id both markers go. With 'a', a marker for 'b' stays.
      const isLeft = (marker: Marker | null) => !roomId || marker?.roomId === roomId;
      if (isLeft(this.hostMarker)) this.hostMarker = null;
      if (isLeft(this.audienceMarker)) this.audienceMarker = null;
      this.updateOnAir();
    }
    const { entry } = this;
    if (!entry || (roomId && entry.roomId !== roomId)) return Promise.resolve();
    // Whoever closes during a teardown waits for the same one, so no second disconnect starts
    // here.
    entry.closing ??= this.end(entry);
    return entry.closing;
  }

  private async end(entry: NativeLiveRoomEntry): Promise<void> {
    // Whoever left sees the room as left before anything else happens.
    await null;
    try {
      // If this fails, the caller still gets the error, but only after the lease is released and
      // the entry cleared.
      await entry.session.disconnect();
    } finally {
      entry.lease.release();
      // The failure path of connect may have removed the entry first.
      if (this.entry === entry) {
        this.entry = null;
        this.updateSnapshot();
        clearNativeLivePeers();
        setNativeLiveCohostState(NO_COHOST);
        setNativeLiveMediaState({ mode: 'audio', published: false });
      }
    }
  }
}

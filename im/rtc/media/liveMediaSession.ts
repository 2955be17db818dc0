import { requireImLiveEnabled } from '@/im/requests/featureSwitches';
import type { RtcFacing } from '@/platform/rtc/types';
import type {
  MediaSession,
  MediaSessionPorts,
  RtcConnectionState,
  RtcPublication,
} from './mediaSession';
import { DEVICE_PORTS, MediasoupSession } from './mediasoupSession';
import { assertRtcGrant, type RtcRole } from './rtcGrant';
import type { RtcPeer } from './rtcPeer';

/** A live room's media connection: its grant is checked before anything else begins. */
export class LiveMediaSession {
  private isClosed = false;
  private readonly aborting = new AbortController();
  private transport: MediaSession | null = null;

  constructor(
    private readonly userId: string,
    /** Whether the owner still wants this room. */
    private readonly current: () => boolean,
    private readonly onState: (state: RtcConnectionState) => void,
    private readonly ports: MediaSessionPorts = DEVICE_PORTS,
  ) {
    requireImLiveEnabled();
  }

  /** Whoever sees it fail calls `disconnect`. */
  async connect(target: { readonly roomId: string }): Promise<void> {
    this.onState('connecting');
    const grant = await this.ports.requestGrant(target, this.aborting.signal);
    if (!this.isOwned) throw new Error('RTC_SESSION_IDENTITY_STALE');
    assertRtcGrant(grant, this.userId);
    if (grant.roomId !== target.roomId) throw new Error('RTC_SESSION_IDENTITY_MISMATCH');
    const isOwned = () => this.isOwned;
    this.transport = new MediasoupSession(this.userId, isOwned, this.onState, this.ports);
    await this.transport.connect(target, grant);
  }

  async disconnect(): Promise<void> {
    this.isClosed = true;
    this.aborting.abort();
    await this.transport?.disconnect();
  }

  /** True before there is a connection, too. */
  get recoveryAllowed(): boolean {
    return this.transport?.recoveryAllowed ?? true;
  }

  get role(): RtcRole | undefined {
    return this.transport?.role;
  }

  get preview(): boolean {
    return this.transport?.preview ?? false;
  }

  get cameraBeautyEnabled(): boolean {
    return this.transport?.cameraBeautyEnabled ?? false;
  }

  peers(): readonly RtcPeer[] {
    return this.transport?.peers() ?? [];
  }

  /** Fails, like all below, without a connection of the current room. */
  subscribe(listener: () => void): () => void {
    return this.requireTransport().subscribe(listener);
  }

  async ensurePeer(userId: string, kind: 'audio' | 'video'): Promise<void> {
    await this.requireTransport().ensurePeer(userId, kind);
  }

  async publish(publication: RtcPublication): Promise<void> {
    await this.requireTransport().publish(publication);
  }

  async pausePublication(): Promise<void> {
    await this.requireTransport().pausePublication();
  }

  async setMicrophoneEnabled(isEnabled: boolean): Promise<void> {
    await this.requireTransport().setMicrophoneEnabled(isEnabled);
  }

  async setCameraEnabled(isEnabled: boolean, facing: RtcFacing): Promise<void> {
    await this.requireTransport().setCameraEnabled(isEnabled, facing);
  }

  async previewCamera(facing?: RtcFacing): Promise<void> {
    await this.requireTransport().previewCamera(facing);
  }

  async switchCamera(facing: RtcFacing): Promise<void> {
    await this.requireTransport().switchCamera(facing);
  }

  async setCameraBeauty(isEnabled: boolean): Promise<void> {
    await this.requireTransport().setCameraBeauty(isEnabled);
  }

  async retryVideo(): Promise<void> {
    await this.requireTransport().retryVideo();
  }

  private get isOwned(): boolean {
    return !this.isClosed && this.current();
  }

  private requireTransport(): MediaSession {
    if (!this.transport || !this.isOwned) throw new Error('RTC_SESSION_IDENTITY_STALE');
    return this.transport;
  }
}

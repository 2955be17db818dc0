import { captureError } from '@/api/log/captureError';
import { requireImLiveEnabled } from '@/im/requests/featureSwitches';
import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/types';
import { requireNativeRtc } from '@/platform/rtc/nativeRtc';
import { rtc } from '@/platform/rtc/rtc';
import { openRtcSocket } from '@/platform/rtc/rtcSocket';
import type { RtcFacing } from '@/platform/rtc/types';
import { audioSession } from '../sound/audioSession';
import { enterRoom } from './enterRoom';
import { GrantRenewal } from './GrantRenewal';
import { listPeers } from './listPeers';
import type {
  MediaSession,
  MediaSessionPorts,
  RtcConnectionState,
  RtcNetworkQuality,
  RtcPublication,
} from './mediaSession';
import { QualityMonitor } from './QualityMonitor';
import { Reconnection } from './Reconnection';
import { getImRtcSession, type RtcRole, type RtcSessionGrant, type RtcTarget } from './rtcGrant';
import type { RtcPeer } from './rtcPeer';
import { SessionParts } from './SessionParts';
import { SocketClose } from './signalling';

export const DEVICE_PORTS: MediaSessionPorts = {
  openSocket: openRtcSocket,
  rtc,
  requestGrant: getImRtcSession,
  sound: audioSession,
};

/** One device's connection to one room of the media server, for one user. */
export class MediasoupSession implements MediaSession {
  private readonly parts: SessionParts;
  private readonly quality: QualityMonitor;
  private readonly renewal: GrantRenewal;
  private readonly reconnection: Reconnection;
  private readonly grantRequests = new AbortController();
  private readonly endAppState: () => void;
  private closing: Promise<void> | null = null;

  constructor(
    userId: string,
    /** Whether the owner still wants this session. */
    current: () => boolean,
    private readonly onState: (state: RtcConnectionState) => void,
    private readonly ports: MediaSessionPorts = DEVICE_PORTS,
  ) {
    requireImLiveEnabled();
    requireNativeRtc();
    this.parts = new SessionParts(userId, current, ports, {
      onClose: (code) => this.followClose(code),
      onRoomEnd: () => {
        // First: what stops now isn't what the user has switched off.
        onState('ended');
        void this.disconnect();
      },
    });
    this.quality = new QualityMonitor(this.parts.transports);
    this.renewal = new GrantRenewal(this.parts, (target) => this.requestGrant(target));
    this.reconnection = new Reconnection(this.parts.scope, {
      drop: () => this.drop(),
      reconnect: () => this.reconnect(),
      isConnected: () => this.parts.signalling.isOpen,
      onState,
    });
    this.endAppState = appState.subscribe((status) => this.followAppState(status));
  }

  get role(): RtcRole | undefined {
    return this.parts.scope.grant?.role;
  }

  get recoveryAllowed(): boolean {
    return this.parts.scope.recoveryAllowed;
  }

  get preview(): boolean {
    return this.parts.captures.preview !== null;
  }

  get cameraBeautyEnabled(): boolean {
    return this.parts.captures.isBeautyEnabled;
  }

  async connect(target: RtcTarget, grant?: RtcSessionGrant): Promise<void> {
    this.onState('connecting');
    const accepted = grant ?? (await this.requestGrant(target));
    await enterRoom(this.parts, this.ports.rtc, target, accepted);
    this.requireConnection();
    this.quality.start();
    this.renewal.schedule();
    this.parts.scope.notify();
    // One that comes back is complete only once it sends again.
    if (!this.reconnection.isRunning) this.onState('connected');
  }

  disconnect(): Promise<void> {
    this.closing ??= this.close();
    return this.closing;
  }

  peers(): readonly RtcPeer[] {
    return listPeers(this.parts);
  }

  subscribe(listener: () => void): () => void {
    return this.parts.scope.subscribe(listener);
  }

  ensurePeer(userId: string, kind: 'audio' | 'video'): Promise<void> {
    return this.parts.remote.ensurePeer(userId, kind);
  }

  publish(publication: RtcPublication): Promise<void> {
    return this.parts.publisher.publish(publication);
  }

  pausePublication(): Promise<void> {
    return this.parts.publisher.pause();
  }

  setMicrophoneEnabled(isEnabled: boolean): Promise<void> {
    return this.parts.publisher.setCapture('microphone', isEnabled);
  }

  setCameraEnabled(isEnabled: boolean, facing: RtcFacing): Promise<void> {
    return this.parts.publisher.setCamera(isEnabled, facing);
  }

  previewCamera(facing: RtcFacing = 'front'): Promise<void> {
    return this.parts.camera.preview(facing);
  }

  switchCamera(facing: RtcFacing): Promise<void> {
    return this.parts.camera.switchTo(facing);
  }

  setCameraBeauty(isEnabled: boolean): Promise<void> {
    return this.parts.camera.setBeauty(isEnabled);
  }

  setVideoSuspended(isSuspended: boolean): Promise<void> {
    return this.parts.publisher.setVideoSuspended(isSuspended);
  }

  setPlaybackMuted(isMuted: boolean): void {
    this.parts.scope.requireCurrent();
    this.parts.remote.setMuted(isMuted);
  }

  retryVideo(): Promise<void> {
    return this.parts.remote.retryVideo();
  }

  subscribeQuality(listener: (quality: RtcNetworkQuality) => void): () => void {
    return this.quality.subscribe(listener);
  }

  private requestGrant(target: RtcTarget): Promise<RtcSessionGrant> {
    return this.ports.requestGrant(target, this.grantRequests.signal);
  }

  /** Gives false when nobody wants it any more. */
  private async reconnect(): Promise<boolean> {
    const { scope, publisher } = this.parts;
    const { target } = scope;
    scope.requireOwner();
    if (!scope.recoveryAllowed || !target) return false;
    const grant = await this.requestGrant(target);
    scope.requireOwner();
    if (!scope.recoveryAllowed) return false;
    await this.connect(target, grant);
    const failures = await publisher.restore();
    this.requireConnection();
    for (const { source, error } of failures) {
      captureError(error, { operation: 'mediasoup_capture_recover', source });
    }
    return true;
  }

  private requireConnection(): void {
    this.parts.scope.requireCurrent();
    if (!this.parts.signalling.isOpen) throw new Error('RTC_SIGNAL_CLOSED');
  }

  private followClose(code: number | undefined): void {
    const { scope } = this.parts;
    if (scope.isClosed) return;
    this.drop();
    if (code !== SocketClose.FINAL && scope.isOwned) {
      this.reconnection.start();
    } else if (!scope.isClosed) {
      scope.recoveryAllowed = false;
      this.onState('ended');
    }
  }

  private followAppState(status: AppStatus): void {
    const { captures, scope, signalling, sound } = this.parts;
    if (status !== 'active') {
      captures.stopPreview();
      this.setCameraEnabled(false, captures.intent.facing).catch((error) => {
        captureError(error, { operation: 'mediasoup_background_camera' });
      });
    } else if (scope.areIceServersExpired) {
      signalling.close(SocketClose.RECONNECT);
    } else {
      sound.repairRoute('foreground');
    }
  }

  /** Lets go of the connection and of all that came by it. */
  private drop(): void {
    this.renewal.stop();
    this.parts.signalling.detach();
    this.parts.stopMedia();
  }

  private async close(): Promise<void> {
    const { scope, sound } = this.parts;
    scope.isClosed = true;
    this.grantRequests.abort();
    this.endAppState();
    this.reconnection.stop();
    this.quality.stop();
    this.drop();
    scope.grant = null;
    await sound.stop();
    this.onState('ended');
  }
}

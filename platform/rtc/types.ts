import type { StyleProp, ViewStyle } from 'react-native';

export type RtcSource = 'microphone' | 'camera';
export type RtcFacing = 'front' | 'back';

/** Sound or picture, of this device or from the media server. */
export interface RtcTrack {
  /** Silent or black while it is off; what captures it goes on. */
  enabled: boolean;
}

/** One track, and what plays it. */
export interface RtcStream {
  /** By which `RtcVideoView` shows it. */
  readonly url: string;
  readonly track: RtcTrack;
  /** Ends the capture, or the playing of what was received. A second time it does nothing. */
  release(): void;
}

export interface MicrophoneProcessing {
  readonly echoCancellation: boolean;
  readonly noiseSuppression: boolean;
  readonly highPassFilter: boolean;
  readonly automaticGainControl: boolean;
}

export interface CameraSettings {
  readonly facing: RtcFacing;
  readonly width: number;
  readonly height: number;
  readonly frameRate: number;
}

/** A TURN server with its login, which is a secret. */
export interface RtcIceServer {
  readonly urls: readonly string[];
  readonly username: string;
  readonly credential: string;
}

export interface ProduceOptions {
  readonly stream: RtcStream;
  readonly source: RtcSource;
  readonly encodings?: readonly { readonly maxBitrate: number; readonly maxFramerate: number }[];
  readonly codecOptions?: { readonly opusDtx: boolean; readonly opusFec: boolean };
}

export interface RtcProducer {
  /** The server's. */
  readonly id: string;
  pause(): void;
  resume(): void;
  /** Sends another stream from now on. */
  replace(stream: RtcStream): Promise<void>;
  close(): void;
}

export interface RtcConsumer {
  readonly stream: RtcStream;
  /** Releases its stream, too. */
  close(): void;
}

export type RtcTransportState =
  'new' | 'connecting' | 'connected' | 'disconnected' | 'failed' | 'closed';

/** A record of WebRTC's statistics, with a `type`. */
export type RtcStatistic = Readonly<Record<string, unknown>>;

/** The way of media to the server, or from it. */
export interface RtcTransport {
  readonly id: string;
  readonly state: RtcTransportState;
  produce(options: ProduceOptions): Promise<RtcProducer>;
  /** Takes what the server says of a consumer, its `id` among it. */
  consume(parameters: object): Promise<RtcConsumer>;
  setIceServers(servers: readonly RtcIceServer[]): Promise<void>;
  restartIce(parameters: unknown): Promise<void>;
  readStatistics(): Promise<readonly RtcStatistic[]>;
  close(): void;
}

/** What a transport needs the server for. */
export interface RtcTransportEvents {
  onConnect(dtlsParameters: unknown): Promise<void>;
  /** Gives the server's id of the producer. */
  onProduce(producer: {
    readonly source: RtcSource;
    readonly kind: string;
    readonly rtpParameters: unknown;
  }): Promise<string>;
  onStateChange(): void;
}

/** Knows what this phone and the server's room can both carry. */
export interface RtcDevice {
  readonly rtpCapabilities: unknown;
  /** Takes what the server says of the transport. */
  createTransport(
    direction: 'send' | 'recv',
    parameters: object,
    iceServers: readonly RtcIceServer[],
    events: RtcTransportEvents,
  ): RtcTransport;
}

export interface Rtc {
  /** Without processing named, the device does its usual. Asks for no permission. */
  captureMicrophone(processing?: MicrophoneProcessing): Promise<RtcStream>;
  captureCamera(settings: CameraSettings): Promise<RtcStream>;
  /** Loads the media kit, which nobody needs before a call or room begins. */
  createDevice(routerRtpCapabilities: object): Promise<RtcDevice>;
}

/** A filter of the camera itself. Resolves once the track shows it, or no longer does. */
export type CameraBeauty = (track: RtcTrack, isEnabled: boolean) => Promise<void>;

export interface RtcVideoViewProps {
  /** A stream's `url`. */
  streamUrl: string;
  isMirrored?: boolean;
  /** "cover" fills and crops, "contain" letterboxes. */
  fit?: 'cover' | 'contain';
  /** 1 lies above other video views; a view keeps the order that it was made with. */
  zOrder?: 0 | 1;
  style?: StyleProp<ViewStyle>;
}

/** A text channel to the media server. */
export interface RtcSocket {
  readonly isOpen: boolean;
  send(text: string): void;
  close(code?: number): void;
}

export interface RtcSocketEvents {
  onOpen(): void;
  onMessage(text: string): void;
  onError(): void;
  onClose(code: number): void;
}

export type OpenRtcSocket = (url: string, events: RtcSocketEvents) => RtcSocket;

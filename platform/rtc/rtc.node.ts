/*
 * Simulates camera, microphone and media kit in memory, and keeps what was made for a test to look
 * at. `rtc` gives out streams and a device, the device makes transports, and these make producers
 * and consumers while calling the app's `RtcTransportEvents` in the order of a real connection.
 * Whatever takes time passes through `step`, where a test can hold it up or make it fail by
 * setting `onStep`.
 */
import type {
  CameraSettings,
  MicrophoneProcessing,
  ProduceOptions,
  Rtc,
  RtcConsumer,
  RtcDevice,
  RtcIceServer,
  RtcProducer,
  RtcStatistic,
  RtcStream,
  RtcTransport,
  RtcTransportEvents,
  RtcTransportState,
} from './types';

/**
 * The settings tell a test how the stream was captured; they are null for a received stream, and
 * for a microphone captured without processing.
 */
export class TestRtcStream implements RtcStream {
  readonly track = { enabled: true };
  isReleased = false;

  constructor(
    readonly url: string,
    readonly settings: CameraSettings | MicrophoneProcessing | null = null,
  ) {}

  release(): void {
    this.isReleased = true;
  }
}

export class TestRtcProducer implements RtcProducer {
  isPaused = false;
  isClosed = false;

  constructor(
    readonly id: string,
    public stream: RtcStream,
    private readonly rtc: TestRtc,
  ) {}

  pause(): void {
    this.isPaused = true;
  }

  resume(): void {
    this.isPaused = false;
  }

  /**
   * The stream changes only after the step: if `onStep` fails, the producer still holds the former
   * one. Neither of the two is released here.
   */
  async replace(stream: RtcStream): Promise<void> {
    await this.rtc.step('replace');
    this.stream = stream;
  }

  close(): void {
    this.isClosed = true;
  }
}

/** Speaks with the server as a real one does, and carries nothing. */
export class TestRtcTransport implements RtcTransport {
  state: RtcTransportState = 'new';
  statistics: readonly RtcStatistic[] = [];
  readonly producers: TestRtcProducer[] = [];

  constructor(
    readonly id: string,
    readonly direction: 'send' | 'recv',
    public iceServers: readonly RtcIceServer[],
    private readonly events: RtcTransportEvents,
    private readonly rtc: TestRtc,
  ) {}

  async produce({ stream, source }: ProduceOptions): Promise<RtcProducer> {
    await this.connect();
    const kind = source === 'camera' ? 'video' : 'audio';
    // The server is asked before the step, so a failure of 'produce' comes when `onProduce` has
    // already given an id, and no producer is added to the list.
    const id = await this.events.onProduce({ source, kind, rtpParameters: {} });
    await this.rtc.step('produce');
    const producer = new TestRtcProducer(id, stream, this.rtc);
    this.producers.push(producer);
    return producer;
  }

  /**
   * Parameters are ignored: each call gives a new stream, which also appears in `rtc.streams` and
   * is released by closing the consumer.
   */
  async consume(): Promise<RtcConsumer> {
    await this.connect();
    await this.rtc.step('consume');
    const stream = this.rtc.addStream();
    return { stream, close: () => stream.release() };
  }

  async setIceServers(iceServers: readonly RtcIceServer[]): Promise<void> {
    await this.rtc.step('setIceServers');
    this.iceServers = iceServers;
  }

  async restartIce(): Promise<void> {
    await this.rtc.step('restartIce');
    this.change('connected');
  }

  async readStatistics(): Promise<readonly RtcStatistic[]> {
    return this.statistics;
  }

  /**
   * Sets the state without calling `onStateChange`, unlike `change`.
   */
  close(): void {
    this.state = 'closed';
  }

  /** What the network does to it. */
  change(state: RtcTransportState): void {
    // Closed is final: an `onConnect` or a restart that ends after `close` can't bring the
    // transport back to 'connected'.
    if (this.state === 'closed') return;
    this.state = state;
    this.events.onStateChange();
  }

  /**
   * Connects with the first produce or consume only. The state goes from 'new' to 'connecting'
   * and, once `onConnect` resolves, to 'connected', so the app hears of two changes; in any state
   * but 'new' it returns at once.
   */
  private async connect(): Promise<void> {
    if (this.state !== 'new') return;
    this.change('connecting');
    await this.events.onConnect({});
    this.change('connected');
  }
}

/** Camera, microphone and media kit, as far as a test sees them. */
export class TestRtc implements Rtc {
  /** All that were captured or received, in the order of their making. */
  readonly streams: TestRtcStream[] = [];
  readonly transports: TestRtcTransport[] = [];
  /** Each thing that takes the device some time asks here; it may wait, or fail. */
  onStep: (name: string) => void | Promise<void> = () => {};

  async captureMicrophone(processing?: MicrophoneProcessing): Promise<RtcStream> {
    await this.step('microphone');
    return this.addStream(processing);
  }

  async captureCamera(settings: CameraSettings): Promise<RtcStream> {
    await this.step('camera');
    return this.addStream(settings);
  }

  async createDevice(): Promise<RtcDevice> {
    await this.step('device');
    return {
      rtpCapabilities: {},
      createTransport: (direction, _parameters, iceServers, events) => {
        const id = `transport-${this.transports.length}`;
        const transport = new TestRtcTransport(id, direction, iceServers, events, this);
        this.transports.push(transport);
        return transport;
      },
    };
  }

  /**
   * Being async, it turns even an error that `onStep` throws directly into a rejection, as callers
   * expect of a device.
   */
  async step(name: string): Promise<void> {
    await this.onStep(name);
  }

  addStream(settings?: CameraSettings | MicrophoneProcessing): TestRtcStream {
    // Numbered by the length of the list, the first url is `stream-0` and the third `stream-2`.
    // Released streams stay in the list, so numbers don't come twice.
    const stream = new TestRtcStream(`stream-${this.streams.length}`, settings);
    this.streams.push(stream);
    return stream;
  }
}

/**
 * App and test share this one instance, so an `onStep` set by the test governs the app's calls.
 */
export const rtc = new TestRtc();

/*
 * Wraps a loaded mediasoup-client device so that callers deal only with the interfaces of
 * `types.ts`. `createTransport` makes a sending or receiving transport and passes the kit's
 * requests on to the caller's events, whose promises answer the kit. The transport then turns
 * streams into producers, and received tracks into streams by way of the `openTrack` that each
 * platform brings. The device has to be loaded before it comes here, as the kit refuses to make
 * transports earlier.
 */
import type { types } from 'mediasoup-client';
import type {
  ProduceOptions,
  RtcConsumer,
  RtcDevice,
  RtcIceServer,
  RtcProducer,
  RtcSource,
  RtcStatistic,
  RtcStream,
  RtcTransport,
  RtcTransportEvents,
  RtcTransportState,
} from './types';

/** Wraps what the kit has received; throws for a track that isn't the device's own kind. */
type OpenTrack = (track: MediaStreamTrack) => RtcStream;

/**
 * `RtcTrack` promises no more than `enabled`, but the kit needs the platform's whole track; the
 * cast relies on the stream having come from that platform's own capture.
 */
const trackOf = (stream: RtcStream) => stream.track as MediaStreamTrack;

/** The media kit, the same on the phone and in browsers. */
export class KitDevice implements RtcDevice {
  constructor(
    private readonly device: types.Device,
    private readonly openTrack: OpenTrack,
  ) {}

  get rtpCapabilities(): unknown {
    return this.device.rtpCapabilities;
  }

  createTransport(
    direction: 'send' | 'recv',
    parameters: object,
    iceServers: readonly RtcIceServer[],
    events: RtcTransportEvents,
  ): RtcTransport {
    // The server's own words for the kit.
    const serverOptions = parameters as types.TransportOptions;
    // Placed last, the converted list wins over any `iceServers` among the server's options.
    const options = { ...serverOptions, iceServers: toIceServers(iceServers) };
    const transport =
      direction === 'send'
        ? this.device.createSendTransport(options)
        : this.device.createRecvTransport(options);
    // The kit holds back its first produce or consume until `done` or `fail` is called, so a
    // rejected `onConnect` makes that produce or consume fail.
    transport.on('connect', ({ dtlsParameters }, done, fail) => {
      events.onConnect(dtlsParameters).then(done, fail);
    });
    // `KitTransport.produce` has put `source` into `appData`; the id given to `done` becomes the
    // producer's `id`.
    transport.on('produce', ({ appData, kind, rtpParameters }, done, fail) => {
      const source = appData.source as RtcSource;
      events.onProduce({ source, kind, rtpParameters }).then((id) => done({ id }), fail);
    });
    transport.on('connectionstatechange', () => events.onStateChange());
    return new KitTransport(transport, this.openTrack);
  }
}

class KitTransport implements RtcTransport {
  constructor(
    private readonly transport: types.Transport,
    private readonly openTrack: OpenTrack,
  ) {}

  get id(): string {
    return this.transport.id;
  }

  get state(): RtcTransportState {
    return this.transport.connectionState;
  }

  async produce(options: ProduceOptions): Promise<RtcProducer> {
    const { stream, source, encodings, codecOptions } = options;
    // Resolves only after the 'produce' handler has brought the server's id, so `producer.id` is
    // known on both sides.
    const producer = await this.transport.produce({
      track: trackOf(stream),
      encodings: encodings && [...encodings],
      codecOptions,
      appData: { source },
    });
    return {
      id: producer.id,
      pause: () => producer.pause(),
      resume: () => producer.resume(),
      // By the kit's default, replacing a track or closing the producer also stops the track that
      // was sent until then.
      replace: (next) => producer.replaceTrack({ track: trackOf(next) }),
      close: () => producer.close(),
    };
  }

  async consume(parameters: object): Promise<RtcConsumer> {
    const consumer = await this.transport.consume(parameters as types.ConsumerOptions);
    // Without a stream the caller gets no consumer to close, so a track that can't be opened has
    // its consumer closed here before the error goes on.
    try {
      const stream = this.openTrack(consumer.track);
      return {
        stream,
        close: () => {
          consumer.close();
          stream.release();
        },
      };
    } catch (error) {
      consumer.close();
      throw error;
    }
  }

  setIceServers(servers: readonly RtcIceServer[]): Promise<void> {
    return this.transport.updateIceServers({ iceServers: toIceServers(servers) });
  }

  restartIce(parameters: unknown): Promise<void> {
    return this.transport.restartIce({ iceParameters: parameters as types.IceParameters });
  }

  async readStatistics(): Promise<readonly RtcStatistic[]> {
    // Phones give a plain map, browsers their own kind; both count up like one.
    const report = (await this.transport.getStats()) as unknown as ReadonlyMap<
      string,
      RtcStatistic
    >;
    return [...report.values()];
  }

  close(): void {
    this.transport.close();
  }
}

/** Copies, as phones change what they are given; and phones only know small letters. */
const toIceServers = (servers: readonly RtcIceServer[]): RTCIceServer[] =>
  servers.map(({ urls, username, credential }) => ({
    urls: urls.map((url) => url.toLowerCase()),
    username,
    credential,
  }));

/*
 * Joins one phone to the publications of a room over a UDP socket on the local machine. Incoming
 * bytes are either connection checks, answered here, or go through DTLS, which yields media for a
 * publication. The publication hands each packet to its subscribers, and theirs encrypt it anew
 * for their own phones. Requests for a key frame run the other way, from the watching phone to the
 * publication. A transport is opened, described to the phone and connected; media flows only once
 * the handshake is done, and to a subscriber only after resume.
 */
import { randomBytes, randomInt } from 'node:crypto';
import { createSocket, type RemoteInfo, type Socket } from 'node:dgram';
import { once } from 'node:events';
import {
  classes,
  Event,
  isStunMessage,
  Message,
  methods,
  PictureLossIndication,
  parseMessage,
  RTCDtlsFingerprint,
  RTCDtlsParameters,
  RTCDtlsTransport,
  type RTCIceTransport,
  type RtcpPacket,
  RtcpPayloadSpecificFeedback,
  RtcpReceiverInfo,
  RtcpRrPacket,
  RtpHeader,
  type RtpPacket,
} from 'werift';
import { isRecord } from '../http';
import type { Air } from './Air';
import type { MediaPacket, Publication, Subscriber } from './Publication';
import { CODECS, describeReceiving } from './routerCapabilities';

const HOST = '127.0.0.1';
const SRTP_AES_128 = 1;
/**
 * 4 MiB each way, so that a burst of packets can wait in the socket until it is read or sent.
 */
const BUFFER_SIZE = 4 * 1024 * 1024;
/** The first key frame can be lost while the phone still gets ready. */
const SECOND_KEY_FRAME = 500;
const REPORT_INTERVAL = 1000;

/**
 * What this phone sends, kept by its stream number. The level id says which header extension holds
 * the loudness, and the highest sequence goes into the reports.
 */
type Sending = { publication: Publication; levelId: number; highestSequence: number };
type Receiving = { publication: Publication; subscriber: Subscriber };

/** The way of sound and pictures to one phone, or from it. Loaded with the first one: it takes long. */
export class MediaTransport {
  readonly id = randomBytes(16).toString('hex');
  private readonly socket: Socket = createSocket({
    type: 'udp4',
    recvBufferSize: BUFFER_SIZE,
    sendBufferSize: BUFFER_SIZE,
  });
  /**
   * By username fragment, which is how a check says which password its answer needs.
   */
  private readonly passwords = new Map<string, string>();
  private readonly arrived = new Event<[Buffer]>();
  private readonly dtls: RTCDtlsTransport;
  /**
   * Null until the first answered check. Whatever is to be sent before that is dropped, as there
   * is no address for it.
   */
  private phone: RemoteInfo | null = null;
  private isClosed = false;
  private readonly published = new Map<number, Sending>();
  private readonly subscribed = new Map<number, Receiving>();
  /**
   * Counts up only, so a "mid" is never used twice on a transport: after 0, 1 and 2 the next is 3,
   * even if 1 has been unsubscribed.
   */
  private subscriptions = 0;
  /**
   * Unreferenced, so that a forgotten transport doesn't keep the process running.
   */
  private readonly reports = setInterval(() => this.report(), REPORT_INTERVAL).unref();

  static async open(air: Air): Promise<MediaTransport> {
    const transport = new MediaTransport(air, await RTCDtlsTransport.SetupCertificate());
    // Port 0 lets the system choose a free one. It is known only once the socket listens, and
    // describe has to name it, hence the wait.
    transport.socket.bind(0, HOST);
    await once(transport.socket, 'listening');
    return transport;
  }

  private constructor(
    private readonly air: Air,
    private readonly certificate: Awaited<ReturnType<typeof RTCDtlsTransport.SetupCertificate>>,
  ) {
    // The phone finds the way, this side only answers: a socket in place of a search.
    const connection = {
      onData: this.arrived,
      send: async (bytes: Buffer) => this.sendToPhone(bytes),
      close() {},
    };
    // The cast hides that only four members of an ICE transport are here. If the library reaches
    // for another one, it finds undefined, and the compiler won't warn of it.
    const ice = { role: 'controlling', state: 'connected', connection, stop: async () => {} };
    this.dtls = new RTCDtlsTransport({}, ice as unknown as RTCIceTransport, certificate, [
      SRTP_AES_128,
    ]);
    this.dtls.onRtp.subscribe((packet) => this.receive(packet));
    this.dtls.onRtcp.subscribe((packet) => this.hear(packet));
    this.socket.on('message', (bytes, sender) => this.take(bytes, sender));
  }

  describe() {
    const { port } = this.socket.address();
    return {
      id: this.id,
      iceParameters: this.renewPassword(),
      iceCandidates: [
        {
          foundation: 'udp',
          priority: 1,
          ip: HOST,
          address: HOST,
          protocol: 'udp',
          port,
          type: 'host',
        },
      ],
      dtlsParameters: {
        role: 'auto',
        fingerprints: this.certificate
          .getFingerprints()
          .map(({ algorithm, value }) => ({ algorithm, value })),
      },
    };
  }

  /** Earlier ones serve on until the phone has changed over. */
  renewPassword() {
    // Each call adds a pair, and describe makes the first one through here.
    const usernameFragment = randomBytes(8).toString('hex');
    const password = randomBytes(16).toString('hex');
    this.passwords.set(usernameFragment, password);
    return { usernameFragment, password, iceLite: true };
  }

  connect(dtlsParameters: unknown): void {
    // Anything but an object ends up without fingerprints, and so in the error below.
    const { fingerprints, role } = isRecord(dtlsParameters) ? dtlsParameters : {};
    if (!Array.isArray(fingerprints)) throw new Error('Who is there?');
    const known = fingerprints.map(
      ({ algorithm, value }) => new RTCDtlsFingerprint(String(algorithm), String(value)),
    );
    // Each role but "server" counts as "client", a missing one or "auto" included.
    this.dtls.setRemoteParams(
      new RTCDtlsParameters(known, role === 'server' ? 'server' : 'client'),
    );
    // Fails when the phone goes before it is there.
    this.dtls.start().catch(() => {});
  }

  /** What comes under this number is the publication's. */
  publish(publication: Publication, ssrc: number, levelId: number): void {
    this.published.set(ssrc, { publication, levelId, highestSequence: 0 });
  }

  askForKeyFrame(publication: Publication): void {
    // One transport can carry several publications, so only the streams of this one are asked.
    // Before the handshake is done the request is dropped, not kept for later.
    for (const [mediaSsrc, each] of this.published) {
      if (each.publication !== publication || this.dtls.state !== 'connected') continue;
      const feedback = new PictureLossIndication({ senderSsrc: 1, mediaSsrc });
      this.dtls.sendRtcp([new RtcpPayloadSpecificFeedback({ feedback })]);
    }
  }

  /** Gives the number of the subscription, and what the phone needs to know of it. */
  subscribe(publication: Publication) {
    const ssrc = randomInt(1, 2 ** 31);
    const { payloadType } = CODECS[publication.kind];
    // Sequence and timestamp pass through unchanged, so that gaps and timing stay visible to the
    // receiver. Stream number and payload type are this subscription's own. Packets before the end
    // of the handshake are lost.
    const subscriber = ({ payload, marker, sequence, timestamp }: MediaPacket) => {
      if (this.dtls.state !== 'connected') return;
      const sequenceNumber = sequence;
      const header = new RtpHeader({ payloadType, marker, sequenceNumber, timestamp, ssrc });
      this.dtls.sendRtp(payload, header);
    };
    // Only noted here: the publication doesn't know the subscriber until resume.
    this.subscribed.set(ssrc, { publication, subscriber });
    const rtpParameters = describeReceiving(publication.kind, ssrc, this.subscriptions);
    this.subscriptions += 1;
    return { ssrc, rtpParameters };
  }

  resume(ssrc: number): void {
    const { publication, subscriber } = this.subscribed.get(ssrc) ?? {};
    if (!publication || !subscriber) throw new Error('No such subscription');
    // Before the request for a key frame, or the whole picture could go by before this phone gets
    // anything. Resuming twice doesn't double the packets, since the publication keeps its
    // subscribers in a set.
    publication.subscribe(subscriber);
    publication.askForKeyFrame();
    setTimeout(publication.askForKeyFrame, SECOND_KEY_FRAME).unref();
  }

  unsubscribe(ssrc: number): void {
    const { publication, subscriber } = this.subscribed.get(ssrc) ?? {};
    if (subscriber) publication?.unsubscribe(subscriber);
    this.subscribed.delete(ssrc);
  }

  close(): void {
    if (this.isClosed) return;
    // Before DTLS stops: sendToPhone then drops what it may still want to send, instead of using a
    // socket that is about to close.
    this.isClosed = true;
    for (const ssrc of [...this.subscribed.keys()]) this.unsubscribe(ssrc);
    clearInterval(this.reports);
    this.dtls.stop();
    this.socket.close();
  }

  private take(bytes: Buffer, sender: RemoteInfo): void {
    if (this.air.isSilent) return;
    // Checks and encrypted traffic share one port, so they are told apart by their bytes.
    if (!isStunMessage(bytes)) {
      this.arrived.execute(bytes);
      return;
    }
    const answer = this.answerCheck(bytes, sender);
    if (!answer) return;
    // Has to be set before the answer goes out, which is sent to this address. A phone that
    // changes its port is followed from its next answered check on.
    this.phone = sender;
    this.sendToPhone(answer);
  }

  private answerCheck(bytes: Buffer, { address, port }: RemoteInfo): Buffer | null {
    const request = parseMessage(bytes);
    // The name in a check is the receiver's fragment, a colon and the sender's: "ab12:xy" gives
    // "ab12". Without a name no password is found, and the check stays unanswered.
    const [fragment = ''] = String(request?.getAttributeValue('USERNAME')).split(':');
    const password = this.passwords.get(fragment);
    if (!password || request?.messageClass !== classes.REQUEST) return null;
    // The transaction id lets the phone match the answer to its check. The fingerprint comes last
    // because it covers what stands before it, the integrity included.
    return new Message(methods.BINDING, classes.RESPONSE, request.transactionId)
      .setAttribute('XOR-MAPPED-ADDRESS', [address, port])
      .addMessageIntegrity(Buffer.from(password))
      .addFingerprint().bytes;
  }

  private sendToPhone(bytes: Buffer): void {
    if (!this.phone || this.isClosed || this.air.isSilent) return;
    this.socket.send(bytes, this.phone.port, this.phone.address);
  }

  private receive({ header, payload }: RtpPacket): void {
    const sending = this.published.get(header.ssrc);
    if (!sending) return;
    const { marker, sequenceNumber: sequence, timestamp, extensions } = header;
    // The loudness is in the lower seven bits of the first byte, and the top bit is a flag for
    // voice: 158 becomes 30. Without the extension the level is left out, and the packet doesn't
    // count as speech.
    const level = extensions.find(({ id }) => id === sending.levelId)?.payload[0];
    sending.highestSequence = sequence;
    sending.publication.send({
      payload,
      marker,
      sequence,
      timestamp,
      ...(level !== undefined && { level: level & 0x7f }),
    });
  }

  /** Phones send better pictures, or none, by what they hear of their network. */
  private report(): void {
    if (this.dtls.state !== 'connected' || this.published.size === 0) return;
    // The report has one byte for the share: a loss of 0.2 becomes 51. Here the loss is only
    // reported, and the packets themselves still pass.
    const fractionLost = Math.round(this.air.loss * 255);
    const reports = [...this.published].map(
      ([ssrc, { highestSequence }]) =>
        new RtcpReceiverInfo({
          ssrc,
          fractionLost,
          highestSequence,
          packetsLost: 0,
          jitter: 0,
          lsr: 0,
          dlsr: 0,
        }),
    );
    this.dtls.sendRtcp([new RtcpRrPacket({ ssrc: 1, reports })]);
  }

  /**
   * A phone names the stream by the number it got from subscribe, which leads to the publication.
   * Other feedback and unknown numbers are ignored.
   */
  private hear(packet: RtcpPacket): void {
    if (!(packet instanceof RtcpPayloadSpecificFeedback)) return;
    const { feedback } = packet;
    if (!(feedback instanceof PictureLossIndication)) return;
    this.subscribed.get(feedback.mediaSsrc)?.publication.askForKeyFrame();
  }
}

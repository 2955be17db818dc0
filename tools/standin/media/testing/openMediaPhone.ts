/*
 * Plays a phone's side of the media server's protocol over real sockets, for tests. Requests and
 * answers travel over a WebSocket and are paired by id, while messages that carry an event name
 * are collected in order. Opening a transport first finds the server's UDP port with one STUN
 * exchange, then runs a DTLS handshake over the same socket, after which sound can be sent as RTP.
 */
import { createSocket } from 'node:dgram';
import { once } from 'node:events';
import {
  classes,
  Event,
  Message,
  methods,
  parseMessage,
  RTCDtlsFingerprint,
  RTCDtlsParameters,
  RTCDtlsTransport,
  type RTCIceTransport,
  RtpHeader,
} from 'werift';
import { WebSocket } from 'ws';
import type { MediaTransport } from '../MediaTransport';

// biome-ignore lint/suspicious/noExplicitAny: tests say what they expect
type Answer = { id: number; data?: any; error?: string };

type Told = ReturnType<MediaTransport['describe']>;

const SRTP_AES_128 = 1;

/** A client of the media server that notes what it is told, and speaks without a microphone. */
export async function openMediaPhone(origin: string, token: string) {
  const socket = new WebSocket(`${origin.replace('http', 'ws')}/media`);
  const waiting = new Map<number, (answer: Answer) => void>();
  const events: [string, Record<string, unknown>][] = [];
  const closed = new Promise<number>((resolve) => socket.on('close', resolve));
  socket.on('message', (bytes) => {
    const message = JSON.parse(String(bytes));
    if (message.event) events.push([message.event, message.data]);
    else waiting.get(message.id)?.(message);
  });
  await new Promise((resolve) => socket.on('open', resolve));
  let lastId = 0;

  /** The answer's data, or why it was refused. */
  async function ask(op: string, data: object) {
    lastId += 1;
    const id = lastId;
    const answer = new Promise<Answer>((resolve) => waiting.set(id, resolve));
    socket.send(JSON.stringify({ id, op, data }));
    const { data: given, error } = await answer;
    // A refusal comes back as its text instead of being thrown, so a test can compare it like any
    // other answer.
    return error ?? given;
  }

  async function openTransport(direction: 'send' | 'recv') {
    const told: Told = await ask('transport.create', {
      direction,
    });
    const way = await openWay(told);
    closed.then(() => way.close());
    // openWay has already checked the way, so DTLS gets a plain object that claims to be a
    // connected ICE transport and has the UDP socket as its connection.
    const ice = { role: 'controlled', state: 'connected', connection: way, stop: async () => {} };
    const certificate = await RTCDtlsTransport.SetupCertificate();
    const dtls = new RTCDtlsTransport({}, ice as unknown as RTCIceTransport, certificate, [
      SRTP_AES_128,
    ]);
    const { fingerprints } = told.dtlsParameters;
    dtls.setRemoteParams(
      new RTCDtlsParameters(
        fingerprints.map(({ algorithm, value }) => new RTCDtlsFingerprint(algorithm, value)),
        'server',
      ),
    );
    // The server needs this certificate's fingerprint and the client role before the handshake, so
    // this request comes before dtls.start().
    await ask('transport.connect', {
      id: told.id,
      dtlsParameters: { role: 'client', fingerprints: certificate.getFingerprints() },
    });
    await dtls.start();
    return { id: told.id, dtls };
  }

  return { socket, events, closed, joined: await ask('join', { token }), ask, openTransport };
}

/** Asks the server's port once, as phones do to find a way there. */
async function openWay({ iceParameters, iceCandidates: [candidate] }: Told) {
  const { usernameFragment, password } = iceParameters;
  const key = Buffer.from(password);
  const socket = createSocket('udp4');
  const onData = new Event<[Buffer]>();
  const send = async (bytes: Buffer) => socket.send(bytes, candidate?.port, candidate?.ip);
  // STUN puts the receiver's fragment first in USERNAME and keys the integrity with the receiver's
  // password. The fingerprint covers all that precedes it, so it is added last.
  const check = new Message(methods.BINDING, classes.REQUEST)
    .setAttribute('USERNAME', `${usernameFragment}:phone`)
    .addMessageIntegrity(key)
    .addFingerprint();
  await send(check.bytes);
  const [answer] = await once(socket, 'message');
  if (parseMessage(answer, key)?.messageClass !== classes.RESPONSE) throw new Error('No way there');
  // Attached only once the STUN answer is taken, so that DTLS doesn't receive that answer as data.
  socket.on('message', (bytes) => onData.execute(bytes));
  return { onData, send, close: () => socket.close() };
}

/** One packet of sound. */
export function speak(dtls: RTCDtlsTransport, ssrc: number, text: string): void {
  dtls.sendRtp(Buffer.from(text), new RtpHeader({ ssrc, payloadType: 111, sequenceNumber: 7 }));
}

import {
  IceCandidate,
  RTCDtlsFingerprint,
  RTCDtlsParameters,
  RTCDtlsTransport,
  RTCIceGatherer,
  RTCIceParameters,
  RTCIceTransport,
  RtpHeader,
} from 'werift';
import { WebSocket } from 'ws';
import type { MediaTransport } from '../MediaTransport';

// biome-ignore lint/suspicious/noExplicitAny: tests say what they expect
type Answer = { id: number; data?: any; error?: string };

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
    return error ?? given;
  }

  async function openTransport(direction: 'send' | 'recv') {
    const told: ReturnType<MediaTransport['describe']> = await ask('transport.create', {
      direction,
    });
    const ice = new RTCIceTransport(new RTCIceGatherer({ additionalHostAddresses: ['127.0.0.1'] }));
    ice.connection.iceControlling = true;
    ice.setRemoteParams(new RTCIceParameters(told.iceParameters));
    closed.then(() => ice.stop());
    await ice.gather();
    for (const { foundation, ip, port, priority, protocol, type } of told.iceCandidates) {
      await ice.addRemoteCandidate(
        new IceCandidate(1, foundation, ip, port, priority, protocol, type),
      );
    }
    await ice.addRemoteCandidate(undefined);
    const certificate = await RTCDtlsTransport.SetupCertificate();
    const dtls = new RTCDtlsTransport({}, ice, certificate, [SRTP_AES_128]);
    dtls.role = 'client';
    const { fingerprints } = told.dtlsParameters;
    dtls.setRemoteParams(
      new RTCDtlsParameters(
        fingerprints.map(({ algorithm, value }) => new RTCDtlsFingerprint(algorithm, value)),
        'server',
      ),
    );
    await ask('transport.connect', {
      id: told.id,
      dtlsParameters: { role: 'client', fingerprints: certificate.getFingerprints() },
    });
    await ice.start();
    await dtls.start();
    return { id: told.id, dtls, ice };
  }

  return { socket, events, closed, joined: await ask('join', { token }), ask, openTransport };
}

/** One packet of sound. */
export function speak(dtls: RTCDtlsTransport, ssrc: number, text: string): void {
  dtls.sendRtp(Buffer.from(text), new RtpHeader({ ssrc, payloadType: 111, sequenceNumber: 7 }));
}

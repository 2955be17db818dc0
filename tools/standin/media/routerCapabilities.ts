import { isRecord } from '../http';

const MID = 'urn:ietf:params:rtp-hdrext:sdes:mid';
const LEVEL = 'urn:ietf:params:rtp-hdrext:ssrc-audio-level';

export type MediaKind = 'audio' | 'video';

/** How each kind is sent on to the phones. */
export const CODECS = {
  audio: {
    mimeType: 'audio/opus',
    payloadType: 100,
    clockRate: 48_000,
    channels: 2,
    parameters: {},
    rtcpFeedback: [],
  },
  video: {
    mimeType: 'video/VP8',
    payloadType: 101,
    clockRate: 90_000,
    parameters: {},
    rtcpFeedback: [
      { type: 'nack', parameter: '' },
      { type: 'nack', parameter: 'pli' },
    ],
  },
} as const;

/** What phones may send in every room. */
export const ROUTER_CAPABILITIES = {
  codecs: (['audio', 'video'] as const).map((kind) => {
    const { payloadType, ...codec } = CODECS[kind];
    return { kind, preferredPayloadType: payloadType, ...codec };
  }),
  headerExtensions: [
    { kind: 'audio', uri: MID, preferredId: 1, preferredEncrypt: false, direction: 'sendrecv' },
    { kind: 'video', uri: MID, preferredId: 1, preferredEncrypt: false, direction: 'sendrecv' },
    { kind: 'audio', uri: LEVEL, preferredId: 10, preferredEncrypt: false, direction: 'sendrecv' },
  ],
};

/** By which numbers a phone sends: its stream's, and that of the loudness in a packet's header. */
export function readSending(rtpParameters: unknown): { ssrc: number; levelId: number } {
  const { encodings, headerExtensions } = isRecord(rtpParameters) ? rtpParameters : {};
  const [encoding] = Array.isArray(encodings) ? encodings : [];
  const extensions = Array.isArray(headerExtensions) ? headerExtensions : [];
  const level = extensions.find((extension) => isRecord(extension) && extension.uri === LEVEL);
  if (!Number.isSafeInteger(encoding?.ssrc)) throw new Error('Nothing to receive');
  return { ssrc: encoding.ssrc, levelId: level?.id ?? 0 };
}

/** How a phone finds its subscription among those of its transport: each takes a "mid" of its own. */
export function describeReceiving(kind: MediaKind, ssrc: number, mid: number) {
  return {
    mid: String(mid),
    codecs: [CODECS[kind]],
    headerExtensions: [],
    encodings: [{ ssrc }],
    rtcp: { cname: `sender${ssrc}`, reducedSize: true, mux: true },
  };
}

/** One sound or picture of a connection, as both sides describe it to each other. */
export type MediaSection = {
  kind: 'audio' | 'video';
  /** Between the phone and the others: who sends. */
  direction: string;
  streamId: string;
  trackId: string;
  /** By which its packets are known. */
  ssrc: number;
};

const CODECS = {
  audio: ['111', 'a=rtpmap:111 opus/48000/2', 'a=fmtp:111 minptime=10;useinbandfec=1'],
  video: ['96', 'a=rtpmap:96 VP8/90000', 'a=rtcp-fb:96 nack', 'a=rtcp-fb:96 nack pli'],
};
const FINGERPRINT = Array(32).fill('AB').join(':');
const SESSION = ['v=0', 'o=- 1 1 IN IP4 127.0.0.1', 's=-', 't=0 0', 'a=extmap-allow-mixed'];

const describeTransport = (role: string): string[] => [
  'c=IN IP4 0.0.0.0',
  'a=ice-ufrag:phone',
  'a=ice-pwd:a-password-of-22-signs',
  `a=fingerprint:sha-256 ${FINGERPRINT}`,
  `a=setup:${role}`,
  'a=rtcp-mux',
];

/** What the phone would send and receive, in the words of SDP. */
export function writeOffer(sections: readonly MediaSection[]): string {
  const media = sections.flatMap(({ kind, direction, streamId, trackId, ssrc }, mid) => {
    const [payloadType, ...codec] = CODECS[kind];
    return [
      `m=${kind} 9 UDP/TLS/RTP/SAVPF ${payloadType}`,
      ...describeTransport('actpass'),
      `a=mid:${mid}`,
      'a=extmap:1 urn:ietf:params:rtp-hdrext:sdes:mid',
      `a=${direction}`,
      `a=msid:${streamId} ${trackId}`,
      ...codec,
      `a=ssrc:${ssrc} cname:phone`,
    ];
  });
  return toText([...SESSION, ...media]);
}

/** Takes whatever is offered. */
export function writeAnswer(offer: string): string {
  const kept = /^(m=|a=(mid|rtpmap|fmtp|rtcp-fb|extmap):)/;
  const media = splitMedia(offer).flatMap(([title = '', ...lines]) => [
    title,
    ...describeTransport('active'),
    lines.includes('a=sendonly') ? 'a=recvonly' : 'a=inactive',
    ...lines.filter((line) => kept.test(line)),
  ]);
  return toText([...SESSION, ...media]);
}

/** What the others offer, in its order. */
export function readOffer(offer: string) {
  return splitMedia(offer).map((lines) => {
    const find = (pattern: RegExp) => lines.map((line) => pattern.exec(line)).find(Boolean)?.[1];
    return {
      kind: find(/^m=(\w+)/) === 'video' ? ('video' as const) : ('audio' as const),
      mid: find(/^a=mid:(.+)/) ?? '',
    };
  });
}

function splitMedia(description: string): string[][] {
  const [, ...media] = description.split(/\r\n(?=m=)/);
  return media.map((section) => section.split('\r\n').filter(Boolean));
}

const toText = (lines: readonly string[]): string => `${lines.join('\r\n')}\r\n`;

/*
 * Keeps one connection's transceivers and the last description set on either side, in memory. An
 * offer is written from the transceivers, an answer from the remote description, so `setRemote`
 * has to come before `createAnswer`. Creating a description stores nothing: it takes effect only
 * when the app hands it back through `setLocal`. Results that carry a description also list the
 * state of the transceivers at that moment.
 */
import { type MediaSection, readOffer, writeAnswer, writeOffer } from './sessionDescription';

type Description = { type: string; sdp: string };
type Transceiver = MediaSection & { id: string; mid: string | null; isStopped: boolean };
type TransceiverOptions = {
  type?: 'audio' | 'video';
  trackId?: string;
  init?: { direction?: string; streamIds?: string[]; sendEncodings?: object[] };
};

/** What the phone's side of a connection tells the app; no sound goes over it. */
export class PeerConnection {
  private readonly transceivers: Transceiver[] = [];
  private local: Partial<Description> = {};
  private remote: Partial<Description> = {};

  constructor(private readonly id: number) {}

  /**
   * Creating an offer isn't enough: both sides must have been set, each with a text that isn't
   * empty.
   */
  get isNegotiated(): boolean {
    return Boolean(this.local.sdp && this.remote.sdp);
  }

  addTransceiver({ type = 'audio', trackId = '', init = {} }: TransceiverOptions) {
    const { direction = 'sendrecv', streamIds = [] } = init;
    // Just the first stream counts; '-' marks a transceiver without one.
    const added = this.add({ kind: type, direction, trackId, streamId: streamIds[0] ?? '-' });
    return this.describeNew(added);
  }

  createOffer() {
    return this.answer({ type: 'offer', sdp: writeOffer(this.transceivers) });
  }

  createAnswer() {
    return this.answer({ type: 'answer', sdp: writeAnswer(this.remote.sdp ?? '') });
  }

  setLocal(description: Description) {
    this.local = { ...description };
    if (description.type === 'offer') {
      // A mid is the position in the list, so the first gets "0" and the second "1". Before that
      // it is null, also in what `createOffer` returns. An answer changes none.
      for (const [mid, transceiver] of this.transceivers.entries()) transceiver.mid = String(mid);
    }
    return this.answer(this.local);
  }

  setRemote(description: Description) {
    this.remote = { ...description };
    // Collected before anything is added, so that a repeated offer doesn't add its sections twice:
    // with "0" known, an offer of "0" and "1" adds only "1".
    const known = new Set(this.transceivers.map(({ mid }) => mid));
    const offered = description.type === 'offer' ? readOffer(description.sdp) : [];
    const newTransceivers = offered
      .filter(({ mid }) => !known.has(mid))
      .map(({ kind, mid }) => {
        const added = this.add({ kind, direction: 'recvonly', trackId: '', streamId: '-' });
        // Has to happen before `describeNew`, which copies the mid, and lets the next offer find
        // this one among the known.
        added.mid = mid;
        return this.describeNew(added);
      });
    return { ...this.answer(this.remote), newTransceivers };
  }

  /** By the id of its sender. */
  find(id: string): Transceiver {
    const found = this.transceivers.find((transceiver) => transceiver.id === id);
    if (!found) throw new Error(`No sender ${id}`);
    return found;
  }

  private add(section: Omit<MediaSection, 'ssrc'>): Transceiver {
    // Nothing leaves the list, so numbers aren't used twice. The third transceiver of connection 2
    // becomes `sender-2-3` with ssrc 203.
    const number = this.transceivers.length + 1;
    const id = `sender-${this.id}-${number}`;
    const ssrc = this.id * 100 + number;
    const added = { ...section, ssrc, id, mid: null, isStopped: false };
    this.transceivers.push(added);
    return added;
  }

  private answer(sdpInfo: Partial<Description>) {
    const transceiversInfo = this.transceivers.map(({ id, mid, isStopped, direction }) => ({
      transceiverId: id,
      mid,
      isStopped,
      currentDirection: direction,
      senderRtpParameters: RTP_PARAMETERS,
      receiverRtpParameters: RTP_PARAMETERS,
    }));
    return { sdpInfo, transceiversInfo };
  }

  /**
   * The transceiver, its sender and its receiver share one id, which is why `find` can look up a
   * transceiver by its sender's.
   */
  private describeNew(transceiver: Transceiver) {
    const { id, kind, mid, direction, isStopped } = transceiver;
    const end = { id, peerConnectionId: this.id, rtpParameters: RTP_PARAMETERS };
    const track = {
      id: `received-${id}`,
      peerConnectionId: this.id,
      kind,
      enabled: true,
      readyState: 'live',
      remote: true,
    };
    return {
      transceiverOrder: this.transceivers.indexOf(transceiver),
      transceiver: { ...end, mid, direction, isStopped, sender: end, receiver: { ...end, track } },
    };
  }
}

const RTP_PARAMETERS = {
  transactionId: '1',
  encodings: [{ active: true }],
  codecs: [],
  headerExtensions: [],
  rtcp: { cname: 'phone', reducedSize: true },
};

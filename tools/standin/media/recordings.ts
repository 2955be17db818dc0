/*
 * Reads a recorded voice or face from disk and plays it endlessly by the clock. Sequence numbers
 * and timestamps run on from one round to the next, so that a receiver sees a single stream.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { MediaPacket, MediaSource } from './Publication';

type Recorded = Omit<MediaPacket, 'sequence'> & { readonly at: number };

const FILES: Record<MediaSource, string> = { microphone: 'voice.bin', camera: 'face.bin' };
const HEADER_SIZE = 10;
const STEP = 10;

/** Each packet: when it came, in milliseconds, whether it ends a picture, its loudness, timestamp and length. */
function readRecording(source: MediaSource): Recorded[] {
  const bytes = readFileSync(join(__dirname, 'recordings', FILES[source]));
  const packets: Recorded[] = [];
  for (let start = 0; start < bytes.length; ) {
    // The payload's length stands in the last two of the ten header bytes: a packet at 0 with 100
    // bytes of payload ends at 110, where the next begins.
    const end = start + HEADER_SIZE + bytes.readUInt16BE(start + 8);
    packets.push({
      at: bytes.readUInt16BE(start),
      marker: bytes[start + 2] === 1,
      level: bytes[start + 3],
      timestamp: bytes.readUInt32BE(start + 4),
      payload: bytes.subarray(start + HEADER_SIZE, end),
    });
    start = end;
  }
  return packets;
}

/** Plays a few seconds over and over, as one stream that goes on. */
export class RecordingLoop {
  private readonly packets: readonly Recorded[];
  private timer: NodeJS.Timeout | undefined;
  private startedAt = 0;
  private next = 0;
  private sequence = 0;
  private firstTimestamp = 0;
  private lastTimestamp = 0;

  constructor(
    source: MediaSource,
    private readonly send: (packet: MediaPacket) => void,
  ) {
    this.packets = readRecording(source);
  }

  /** From the first packet on, with which a whole picture comes. */
  start(): void {
    // Otherwise a restart in the middle would leave two timers playing.
    this.stop();
    this.startedAt = performance.now();
    this.next = 0;
    // One past the last timestamp, so that time never stands still between rounds: after 961 the
    // new round counts from 962.
    this.firstTimestamp = this.lastTimestamp + 1;
    this.timer = setInterval(() => this.play(), STEP).unref();
  }

  stop(): void {
    clearInterval(this.timer);
  }

  private play(): void {
    const time = performance.now() - this.startedAt;
    // Sends whatever is due since the last tick, so a late timer catches up. Past the last packet
    // the round begins again.
    for (let packet = this.packets[this.next]; packet; packet = this.packets[this.next]) {
      if (packet.at > time) return;
      this.next += 1;
      // Sixteen bits, as in the RTP header: 65535 is followed by 0.
      this.sequence = (this.sequence + 1) % 2 ** 16;
      this.lastTimestamp = (this.firstTimestamp + packet.timestamp) % 2 ** 32;
      const { payload, marker, level } = packet;
      this.send({ payload, marker, level, sequence: this.sequence, timestamp: this.lastTimestamp });
    }
    this.start();
  }
}

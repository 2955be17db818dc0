import type { RtcStream } from './types';

const streams = new Map<string, MediaStream>();

/** Null once the stream is released. */
export function findBrowserStream(url: string): MediaStream | null {
  return streams.get(url) ?? null;
}

/** The browser's stream, found by its id as phones find theirs. */
export class BrowserStream implements RtcStream {
  readonly url: string;
  readonly track: MediaStreamTrack;

  constructor(stream: MediaStream) {
    const [track] = stream.getTracks();
    if (!track) throw new Error('RTC_NATIVE_TRACK_REQUIRED');
    this.url = stream.id;
    this.track = track;
    streams.set(this.url, stream);
  }

  release(): void {
    streams.delete(this.url);
    this.track.stop();
  }
}

/** A received stream, whose sound a browser plays only through an element. */
export class ReceivedStream extends BrowserStream {
  private readonly player: HTMLAudioElement | null = null;

  constructor(track: MediaStreamTrack) {
    const stream = new MediaStream([track]);
    super(stream);
    if (track.kind !== 'audio') return;
    this.player = new Audio();
    this.player.srcObject = stream;
    // Refused before the first touch of the page: an answered call has one.
    this.player.play().catch(() => {});
  }

  override release(): void {
    super.release();
    if (this.player) this.player.srcObject = null;
  }
}

/*
 * Puts a guest without a phone into a room. For each source a RecordingLoop feeds a Publication,
 * which hands the packets on to its subscribers.
 */
import type { Guest, MediaRoom } from './MediaRoom';
import { type MediaSource, Publication } from './Publication';
import { RecordingLoop } from './recordings';

type Sending = { readonly loop: RecordingLoop; readonly publication: Publication };

/** Somebody who isn't there: sends a few seconds of voice and picture, over and over. */
export class RecordedGuest implements Guest {
  private readonly sendings = new Map<MediaSource, Sending>();

  constructor(
    readonly userId: string,
    private readonly room: MediaRoom,
  ) {
    room.enter(this);
  }

  tell(): void {}

  send(source: MediaSource): void {
    if (this.sendings.has(source)) return;
    const loop = new RecordingLoop(source, (packet) => publication.send(packet));
    const publication = new Publication(this.userId, source, () => {
      // A restart brings the whole picture at the beginning. After a pause the loop is no longer
      // listed, so a late request can't set it going again.
      if (this.sendings.get(source)?.loop === loop) loop.start();
    });
    this.room.publish(publication);
    // Only after publish, which throws when the room refuses: then nothing is listed or played.
    this.sendings.set(source, { loop, publication });
    loop.start();
  }

  /** Sends nothing more, and stays. */
  pause(): void {
    for (const { loop, publication } of this.sendings.values()) {
      loop.stop();
      this.room.unpublish(publication);
    }
    this.sendings.clear();
  }

  leave(): void {
    this.pause();
    this.room.leave(this);
  }
}

/*
 * Plays and compresses films without decoding them. In a player, replaceAsync derives duration and
 * status from whether there is a source and emits them, while play and pause meet in setPlaying.
 * The compressor reads a film from the device's StoredFiles and writes a shortened copy under a
 * fresh name in the cache.
 */
import { randomUUID } from 'node:crypto';
import type { Service } from '../NativeSide';
import { StoredFiles } from '../StoredFiles';

/** Films, which no one sees, and what makes them smaller. */
export const films: Service = ({ device, emitFrom }) => {
  const stored = StoredFiles.of(device);

  class VideoPlayer {
    playing = false;
    status = 'idle';
    currentTime = 0;
    duration = 0;
    playbackRate = 1;
    loop = false;
    staysActiveInBackground = false;
    allowsExternalPlayback = false;
    showNowPlayingNotification = false;
    bufferOptions = {};

    replaceAsync(source: object | null): void {
      // Pausing first lets listeners hear that the old film stopped before they hear of the new
      // status.
      this.pause();
      this.duration = source ? 5 : 0;
      this.status = source ? 'readyToPlay' : 'idle';
      emitFrom(this, 'statusChange', { status: this.status });
      if (source) emitFrom(this, 'sourceLoad', { duration: this.duration });
    }
    play(): void {
      this.setPlaying(true);
    }
    pause(): void {
      this.setPlaying(false);
    }

    private setPlaying(isPlaying: boolean): void {
      // Only a real change is told, so playing twice emits one event.
      if (this.playing === isPlaying) return;
      this.playing = isPlaying;
      emitFrom(this, 'playingChange', { isPlaying });
    }
  }

  const Compressor = () => ({
    compress: async (uri: string) => {
      const smaller = `file:///data/cache/${randomUUID()}.mp4`;
      const film = stored.read(uri);
      // Keeps the first half of the bytes, rounded up: 5 bytes become 3. The source stays as it
      // was.
      stored.write(smaller, film.subarray(0, Math.ceil(film.length / 2)));
      return smaller;
    },
    cancelCompression: () => undefined,
  });

  return {
    expo: {
      ExpoVideo: {
        VideoPlayer,
        setVideoCacheSizeAsync: () => undefined,
        clearVideoCacheAsync: () => undefined,
      },
    },
    nitro: { Compressor },
  };
};

/*
 * Plays one address through an audio element and turns the element's events into the player's
 * status. Finding the address may take a while, so `play` notes the wish and `open` starts the
 * sound once the address is there. `loaded` names what was asked for last, by which a late answer
 * is recognised.
 */
import { files } from '@/platform/files/files';
import { toLocalAddress } from '@/platform/local-sites/localSites';
import { createStatusHolder } from './createStatusHolder';
import type { AudioPlayer } from './types';

export class BrowserPlayer implements AudioPlayer {
  private readonly status = createStatusHolder();
  private readonly element = new Audio();
  private loaded = '';
  private isWanted = false;

  readonly getStatus = this.status.get;
  readonly subscribe = this.status.subscribe;

  constructor() {
    const { element, status } = this;
    element.onplay = () => status.set({ isPlaying: true });
    element.onpause = () => status.set({ isPlaying: false });
    element.ontimeupdate = () => status.set({ currentTime: element.currentTime });
    element.onended = () => status.set({ isPlaying: false, isAtEnd: true });
    element.onerror = () => status.set({ isPlaying: false, hasFailed: true });
  }

  load(uri: string): void {
    // Takes back an earlier `play`, so the new recording stays silent until it is asked for.
    this.pause();
    this.loaded = uri;
    this.status.reset();
    this.open(uri).catch(() => this.status.set({ hasFailed: true }));
  }

  play(): void {
    this.isWanted = true;
    // Without an address yet, the start is left to `open`.
    if (this.element.src) this.start();
  }

  pause(): void {
    this.isWanted = false;
    this.element.pause();
  }

  async seekTo(seconds: number): Promise<void> {
    this.element.currentTime = seconds;
    this.status.set({ isAtEnd: false, currentTime: seconds });
  }

  release(): void {
    this.pause();
    this.loaded = '';
    this.element.removeAttribute('src');
  }

  private async open(uri: string): Promise<void> {
    this.element.removeAttribute('src');
    const isFile = uri.startsWith('file:');
    const address = isFile ? await files.getContentAddress(uri) : toLocalAddress(uri);
    // Another `load` or a `release` may have come during the wait: after `load(A)` and `load(B)`,
    // the answer for A is dropped.
    if (this.loaded !== uri) return;
    this.element.src = address;
    if (this.isWanted) this.start();
  }

  private start(): void {
    // Fails when a pause comes before the first sound.
    this.element.play().catch(() => {});
  }
}

import { files } from '@/platform/files/files';
import { toLocalAddress } from '@/platform/local-sites/localSites';
import type { OwnedVideoPlayer, VideoListeners, VideoStatus } from './types';

/** One video element for as long as the player lives: a film moves between views without a halt. */
export class BrowserVideo implements OwnedVideoPlayer {
  private readonly element = document.createElement('video');

  constructor() {
    this.element.playsInline = true;
    this.element.disablePictureInPicture = true;
    this.element.disableRemotePlayback = true;
    this.element.setAttribute('controlslist', 'nofullscreen nodownload');
    Object.assign(this.element.style, { width: '100%', height: '100%', objectFit: 'contain' });
  }

  get duration(): number {
    return this.element.duration;
  }

  get currentTime(): number {
    return this.element.currentTime;
  }

  set currentTime(seconds: number) {
    this.element.currentTime = seconds;
  }

  get playbackRate(): number {
    return this.element.playbackRate;
  }

  set playbackRate(rate: number) {
    this.element.playbackRate = rate;
  }

  get playing(): boolean {
    return !this.element.paused;
  }

  play(): void {
    // Fails when a pause comes before the first picture.
    this.element.play().catch(() => {});
  }

  pause(): void {
    this.element.pause();
  }

  open(url: string, listeners: VideoListeners): () => void {
    const { element } = this;
    const following = new AbortController();
    const on = (event: string, listener: () => void) =>
      element.addEventListener(event, listener, { signal: following.signal });
    on('loadedmetadata', () => listeners.onLoad(element.duration));
    on('error', () => listeners.onError(new Error(element.error?.message || 'Video failed')));
    on('play', () => listeners.onPlayingChange(true));
    on('pause', () => {
      // "ended" would come later, and whoever plays on in between starts the film again.
      if (element.ended) listeners.onEnd();
      listeners.onPlayingChange(false);
    });
    on('ratechange', () => listeners.onRateChange(element.playbackRate));
    const tell = (status: VideoStatus) => () => listeners.onStatusChange?.(status);
    on('loadstart', tell('loading'));
    on('waiting', tell('loading'));
    on('canplay', tell('ready'));
    on('error', tell('error'));
    on('emptied', tell('idle'));
    if (url.startsWith('file:')) {
      const show = (address: string) => {
        if (!following.signal.aborted) element.src = address;
      };
      files.getContentAddress(url).then(show, listeners.onError);
    } else {
      element.src = toLocalAddress(url);
    }
    return () => following.abort();
  }

  unload(): void {
    this.element.removeAttribute('src');
    this.element.load();
  }

  showIn(view: HTMLElement, hasControls: boolean): void {
    this.element.controls = hasControls;
    view.append(this.element);
  }

  /**
   * Waits, out of sight, for the next view: an element that leaves the document would stop. The next
   * view may have taken it already.
   */
  leave(view: HTMLElement): void {
    if (this.element.parentElement === view) waitingRoom().append(this.element);
  }

  release(): void {
    this.unload();
    this.element.remove();
  }
}

function waitingRoom(): HTMLElement {
  const name = 'videos-out-of-sight';
  const present = document.getElementById(name);
  if (present) return present;
  const room = document.createElement('div');
  room.id = name;
  room.hidden = true;
  document.body.append(room);
  return room;
}

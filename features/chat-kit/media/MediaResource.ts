import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { isAbortError } from '@/im/requests/abortError';
import { captureNativeImPlaybackScope, isNativeImPlaybackAvailable } from '@/im/rtc/playbackGuard';
import { type AcquiredMedia, acquireMedia, type MediaRequest } from './acquireMedia';

export interface MediaResourceState {
  /** A download, or what is done with it, is under way. */
  readonly busy: boolean;
  /** The last one failed. */
  readonly error: boolean;
  /** A fraction, or null while nobody knows it. */
  readonly progress: number | null;
}

export interface MediaResourceInput {
  readonly request: Omit<MediaRequest, 'signal' | 'onProgress'>;
  /** Whose attachment it is: with another one the file at hand is given up. */
  readonly owner: string;
  /** Whether the view may work with media now. */
  readonly isActive: boolean;
  readonly isCurrent: () => boolean;
}

type MediaAction = (media: AcquiredMedia, isCurrent: () => boolean) => Promise<void>;

/** What one view does with one attachment: one thing at a time, and the file stays while it is shown. */
export class MediaResource extends StateHolder<MediaResourceState> {
  private input: MediaResourceInput | null = null;
  private running: AbortController | null = null;
  private held: AcquiredMedia | null = null;

  constructor() {
    super({ busy: false, error: false, progress: null });
  }

  connect(input: MediaResourceInput): void {
    const before = this.input;
    this.input = input;
    const isSameOwner = input.owner === before?.owner;
    if (!isSameOwner || input.isActive !== before.isActive) this.stop();
    if (isSameOwner) return;
    this.giveBack();
    this.change({ error: false });
  }

  disconnect(): void {
    this.input = null;
    this.stop();
    this.giveBack();
  }

  readonly cancel = () => this.running?.abort();

  /** Fetches the file, from another address if one is given, and hands it over. Never rejects. */
  readonly run = async (action: MediaAction, uri?: string): Promise<boolean> => {
    const { input } = this;
    if (!input?.isActive || this.running || !input.isCurrent()) return false;
    const { request, isCurrent } = input;
    const isPlayed = request.kind !== undefined;
    if (isPlayed && !isNativeImPlaybackAvailable()) return false;
    const isPlayable = isPlayed ? captureNativeImPlaybackScope() : () => true;
    const controller = new AbortController();
    const { signal } = controller;
    const isWanted = () =>
      !signal.aborted && this.input?.isActive === true && isPlayable() && isCurrent();
    const onProgress = (progress: number | null) => {
      if (isWanted()) this.change({ progress });
    };
    this.running = controller;
    this.change({ busy: true, error: false, progress: null });
    let media: AcquiredMedia | null = null;
    try {
      media = await acquireMedia({ ...request, uri: uri ?? request.uri, signal, onProgress });
      if (!isWanted()) return false;
      this.giveBack();
      await action(media, isWanted);
      if (!isWanted()) return false;
      this.held = media;
      return true;
    } catch (error) {
      if (signal.aborted || isAbortError(error)) return false;
      captureError(error, { operation: 'native_im_attachment' });
      if (isCurrent()) this.change({ error: true });
      return false;
    } finally {
      if (this.held !== media) media?.release();
      if (this.running === controller) {
        this.running = null;
        if (isCurrent()) this.change({ busy: false });
      }
    }
  };

  private stop(): void {
    this.running?.abort();
    this.running = null;
    this.change({ busy: false, progress: null });
  }

  private giveBack(): void {
    this.held?.release();
    this.held = null;
  }
}

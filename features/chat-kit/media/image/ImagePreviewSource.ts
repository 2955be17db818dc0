import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { LatestWork } from '@/platform/queue/LatestWork';

export interface ImagePreviewInput {
  /** To be shown at once. Without it the screen's copy is asked for. */
  readonly uri?: string;
  /** Give addresses; `force` asks for a fresh one. */
  readonly resolveUri?: ResolveImage;
  readonly resolveOriginal?: ResolveImage;
  /** Another one begins another preview. */
  readonly isCurrent: () => boolean;
}

export type ResolveImage = (force: boolean) => Promise<string | undefined>;

interface ImagePreviewState {
  readonly address?: string;
  readonly status: 'loading' | 'ready' | 'error';
  readonly isOriginal: boolean;
  /** The original's address is on its way. */
  readonly isResolvingOriginal: boolean;
  /** Tells the views of the picture apart: each starts without zoom. */
  readonly view: number;
}

/** Finds the address of what a preview shows. An answer that comes too late changes nothing. */
export class ImagePreviewSource extends StateHolder<ImagePreviewState> {
  private input: ImagePreviewInput | null = null;
  private readonly requests = new LatestWork();
  /** Kinds whose address was renewed because the picture failed; that happens once. */
  private readonly renewed = new Set<'original' | 'screen'>();

  constructor(address: string | undefined) {
    super({
      address: address || undefined,
      status: 'loading',
      isOriginal: false,
      isResolvingOriginal: false,
      view: 0,
    });
  }

  /** To be called with whatever the caller gives; new functions for the same picture disturb nothing. */
  connect(input: ImagePreviewInput): void {
    const before = this.input;
    this.input = input;
    if (before?.uri === input.uri && before?.isCurrent === input.isCurrent) return;
    this.requests.end();
    if (!input.uri) {
      void this.resolve(false, false);
    } else if (!this.getState().isOriginal && this.getState().address !== input.uri) {
      this.show(input.uri, false);
    }
  }

  disconnect(): void {
    this.input = null;
    this.requests.end();
  }

  readonly viewOriginal = () => void this.resolve(true, false);
  readonly retry = () => void this.resolve(this.getState().isOriginal, true);
  readonly markLoaded = () => this.change({ status: 'ready' });

  readonly markFailed = () => {
    const { isOriginal } = this.getState();
    const kind = isOriginal ? 'original' : 'screen';
    const resolver = isOriginal ? this.input?.resolveOriginal : this.input?.resolveUri;
    if (!resolver || this.renewed.has(kind)) {
      this.change({ status: 'error' });
      return;
    }
    this.renewed.add(kind);
    void this.resolve(isOriginal, true);
  };

  private async resolve(isOriginal: boolean, force: boolean): Promise<void> {
    const { input } = this;
    if (!input?.isCurrent()) return;
    const isValid = this.requests.begin(input.isCurrent);
    this.change({ address: undefined, status: 'loading', isResolvingOriginal: isOriginal });
    const resolver = isOriginal ? input.resolveOriginal : input.resolveUri;
    try {
      const address = resolver ? await resolver(force) : input.uri;
      if (!isValid()) return;
      // What is known by a file id only can't be drawn.
      if (address && !address.startsWith('im-media:')) this.show(address, isOriginal);
      else this.change({ status: 'error', isResolvingOriginal: false });
    } catch (error) {
      if (!isValid()) return;
      captureError(error, { operation: 'native_im_image_preview_resolve' });
      this.change({ status: 'error', isResolvingOriginal: false });
    }
  }

  private show(address: string, isOriginal: boolean): void {
    const view = this.getState().view + 1;
    this.change({ address, isOriginal, view, status: 'loading', isResolvingOriginal: false });
  }
}

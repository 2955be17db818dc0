/*
 * Turns camera frames and picked pictures into one opened target or one error to show. Both
 * sources end in `#take`, which parses the text and either calls `open` or refuses it. The shared
 * state is the lock between them: while it is busy or holds an error, the camera session's guard
 * is false, and a picture can't be started while busy. `restart` is the way back to scanning, and
 * it also makes a pending picture stale.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import { type ImQrTarget, parseImQrCode } from '@/im/model/imQrCode';
import type { ScannedCode } from '@/platform/camera/types';
import { LatestWork } from '@/platform/queue/LatestWork';
import { createQrScanSession } from '../../scan/createQrScanSession';
import { pickQrImage } from './pickQrImage';

interface QrScannerState {
  /** A code is being opened, or a picture read. */
  readonly busy: boolean;
  readonly error:
    | 'social.qrInvalid'
    | 'social.qrMultiple'
    | 'social.qrImageEmpty'
    | 'social.qrImageFailed'
    | null;
}

const READY: QrScannerState = { busy: false, error: null };

/** Takes one code at a time, from the camera or a picture. `isActive` tells whether the user still waits. */
export class QrScanner extends StateHolder<QrScannerState> {
  readonly #open: (target: ImQrTarget) => void;
  /** A picture of before the last start comes too late. */
  readonly #attempts = new LatestWork();
  /**
   * Created before the constructor body sets `#open`, which is fine because `#open` is first read
   * when a code is taken.
   */
  #session = this.#openSession();

  constructor(open: (target: ImQrTarget) => void) {
    super(READY);
    this.#open = open;
  }

  readonly scan = (code: ScannedCode, isActive: () => boolean): void => {
    if (isActive()) this.#session.scan(code, (text) => this.#take(text));
  };

  readonly pickImage = async (isActive: () => boolean): Promise<void> => {
    if (!isActive() || this.getState().busy) return;
    // True while the user still waits and no later attempt or `restart` has replaced this one; it
    // is asked again after the wait.
    const isWanted = this.#attempts.begin(isActive);
    this.change({ busy: true, error: null });
    try {
      const texts = await pickQrImage();
      if (!isWanted()) return;
      // `null` or `undefined` means that no picture was chosen and leads back to the camera, while
      // an empty list means a picture without a code. Two texts are refused rather than guessing
      // which one was meant.
      const [text] = texts ?? [];
      if (!texts) this.restart();
      else if (text === undefined) this.#refuse('social.qrImageEmpty');
      else if (texts.length > 1) this.#refuse('social.qrMultiple');
      else this.#take(text);
    } catch (error) {
      captureError(error, { operation: 'native_im_qr_image_scan' });
      if (isWanted()) this.#refuse('social.qrImageFailed');
    }
  };

  readonly restart = (): void => {
    // Ending the attempt first keeps a picture still being read from changing the fresh state. The
    // new session starts without what the old one remembered.
    this.#attempts.end();
    this.#session = this.#openSession();
    this.change(READY);
  };

  #take(text: string): true {
    const target = parseImQrCode(text);
    if (target) {
      // Stays busy after the handover, so neither further frames nor a second picture can open
      // another target before `restart`.
      this.change({ busy: true });
      this.#open(target);
    } else {
      this.#refuse('social.qrInvalid');
    }
    return true;
  }

  #refuse(error: QrScannerState['error']): void {
    this.change({ busy: false, error });
  }

  #openSession() {
    return createQrScanSession(() => !this.getState().busy && this.getState().error === null);
  }
}

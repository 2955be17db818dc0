/*
 * Holds the state of a card design while it is edited: finish, nickname, background, signature,
 * and the photo being framed. Picking, cropping, choosing a signature and confirming go through
 * `run`, which lets one of them work at a time and turns a failure into something the screen can
 * explain. A picked background first becomes a held photo and only turns into the design's
 * background once `applyCrop` has rendered it. The held photo owns files, so it is released after
 * a crop, on cancel, or when the editor unmounts.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { UCardDesignInput } from '../api/designRequests';
import { type UCardBackgroundCrop, UCardBackgroundInputError } from '../records/backgroundImage';
import type { UCardFinish } from '../records/cardValues';
import { normalizeUCardDesignNickname } from '../records/design';
import { UCardSignatureInputError } from '../records/signatureImage';
import type { DesignFailure } from './designFailure';
import type { UCardBackgroundSource } from './pickBackground';
import type { SavedDesignImage } from './savedDesign';

/**
 * The step that is at work, not a page of the editor; null means that none is.
 */
type Step = 'pick' | 'crop' | 'signature' | 'confirm';

export interface DesignEditorOptions {
  initialFinish: UCardFinish;
  initialNickname?: string;
  initialBackground?: SavedDesignImage | null;
  initialSignature?: SavedDesignImage | null;
  onPickBackground: () => Promise<UCardBackgroundSource | null>;
  /** Left out where the service takes no signatures. */
  onPickSignature?: () => Promise<SavedDesignImage | null>;
  /** Fails with a code. */
  onConfirm: (design: UCardDesignInput) => Promise<void>;
  disabled: boolean;
}

/** A design on its way: nothing leaves the screen before it is confirmed. */
export function useDesignEditor(options: DesignEditorOptions) {
  const [finish, setFinish] = useState(options.initialFinish);
  const [nicknameInput, setNicknameInput] = useState(options.initialNickname ?? '');
  // The options only seed the state on the first render; later changes to them don't overwrite
  // what the user has done.
  const [background, setBackground] = useState(options.initialBackground ?? null);
  const [signature, setSignature] = useState(options.initialSignature ?? null);
  const [isReviewing, setReviewing] = useState(false);
  const [step, setStep] = useState<Step | null>(null);
  const [failure, setFailure] = useState<DesignFailure | null>(null);
  const { photo, holdPhoto, releasePhoto } = useHeldPhoto();
  // A ref changes at once, whereas `step` changes with the next render. Two quick presses would
  // both see `step` as null, and this stops the second.
  const isRunning = useRef(false);
  const nickname = normalizeUCardDesignNickname(nicknameInput);
  const busy = options.disabled || step !== null;

  /** One step at a time; a press that comes before the screen has changed counts as none. */
  const run = async (
    next: Step,
    work: () => Promise<void>,
    explain: (error: unknown) => DesignFailure,
  ) => {
    if (busy || isRunning.current) return;
    isRunning.current = true;
    setStep(next);
    setFailure(null);
    try {
      await work();
    } catch (error) {
      // The error ends here, so callers of `run` see a resolved promise and have to read
      // `failure`.
      setFailure(explain(error));
    } finally {
      isRunning.current = false;
      setStep(null);
    }
  };

  return {
    finish,
    setFinish,
    nicknameInput,
    setNicknameInput,
    /** Null while what was typed can't be printed. */
    nickname,
    background,
    signature,
    isReviewing,
    step,
    busy,
    failure,
    photo,

    removeBackground: () => {
      setBackground(null);
      setFailure(null);
    },
    removeSignature: () => {
      setSignature(null);
      setFailure(null);
    },
    // Picking nothing gives null, which `holdPhoto` ignores, so the state stays as it was.
    pickBackground: () =>
      run('pick', async () => holdPhoto(await options.onPickBackground()), explainBackground),
    applyCrop: (crop: UCardBackgroundCrop) =>
      run(
        'crop',
        async () => {
          if (!photo) return;
          setBackground(await photo.renderCrop(crop));
          // Comes after the render, so a failed crop keeps the photo and the user can try again.
          // Releasing earlier would void the result.
          releasePhoto();
        },
        explainBackground,
      ),
    cancelCrop: () => {
      // While a crop is being rendered, a release would turn it into a failure, so cancelling has
      // to wait.
      if (busy) return;
      setFailure(null);
      releasePhoto();
    },
    pickSignature: () =>
      run(
        'signature',
        async () => {
          const picked = await options.onPickSignature?.();
          // Without a new picture the earlier signature stays.
          if (picked) setSignature(picked);
        },
        explainSignature,
      ),
    review: () => {
      Keyboard.dismiss();
      setFailure(null);
      setReviewing(true);
    },
    returnToEdit: () => {
      setFailure(null);
      setReviewing(false);
    },
    confirm: async () => {
      // An empty field isn't refused here as such; only a nickname that normalizes to null is. The
      // design is submitted from the review alone.
      if (!isReviewing || nickname === null) return;
      const design = { cardFinish: finish, nickname, background, signature };
      await run('confirm', () => options.onConfirm(design), explainSubmit);
    },
  };
}

export type DesignEditor = ReturnType<typeof useDesignEditor>;

/** The photo that is being framed. It is given up exactly once, also when the editor closes. */
function useHeldPhoto() {
  const [photo, setPhoto] = useState<UCardBackgroundSource | null>(null);
  // Mirrors `photo` for code that runs outside a render. The cleanup below belongs to the first
  // render and would see only that render's null in the state.
  const held = useRef<UCardBackgroundSource | null>(null);
  const isPresent = useRef(false);
  useEffect(() => {
    // Set in the effect and not as the ref's first value, so it turns true again when React runs
    // the effect a second time after a cleanup.
    isPresent.current = true;
    return () => {
      isPresent.current = false;
      held.current?.release();
      held.current = null;
    };
  }, []);
  const hold = (next: UCardBackgroundSource | null) => {
    held.current = next;
    setPhoto(next);
  };
  return {
    photo,
    holdPhoto: (picked: UCardBackgroundSource | null) => {
      if (!picked) return;
      // The picker can answer after the editor has closed. The cleanup has run by then, so the
      // photo must be released here or its files would stay.
      if (isPresent.current) hold(picked);
      else picked.release();
    },
    releasePhoto: () => {
      // Clearing the ref right after keeps the cleanup from releasing the same photo again.
      held.current?.release();
      hold(null);
    },
  };
}

function explainBackground(error: unknown): DesignFailure {
  const reason = error instanceof UCardBackgroundInputError ? error.reason : 'invalid';
  return { type: 'image', reason };
}

function explainSignature(error: unknown): DesignFailure {
  // Only an oversized signature has its own explanation; every other failure shares one.
  const isLarge = error instanceof UCardSignatureInputError && error.reason === 'tooLarge';
  return { type: 'image', reason: isLarge ? 'signatureLarge' : 'signature' };
}

function explainSubmit(error: unknown): DesignFailure {
  // The message of the error is taken as the code; something thrown that isn't an `Error` gives an
  // empty code.
  return { type: 'submit', code: error instanceof Error ? error.message : '' };
}

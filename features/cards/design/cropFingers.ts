import type { CropFraming } from './createCropFraming';

interface FingerMove {
  x: number;
  y: number;
}

/** One finger drags the photo, two scale it; both gestures are told at the same time. */
export interface CropFingers {
  drag: (frameWidth: number, pointers: number, moved: FingerMove) => void;
  endDrag: () => void;
  startPinch: (frameWidth: number, focus: FingerMove, scale: number) => void;
  pinch: (focus: FingerMove, scale: number) => void;
  endPinch: () => void;
}

export function createCropFingers(framing: CropFraming): CropFingers {
  let drag: { step: ReturnType<CropFraming['startDrag']>; start: FingerMove } | null = null;
  let pinch: { step: ReturnType<CropFraming['startPinch']>; startScale: number } | null = null;
  const endDrag = () => {
    drag = null;
  };
  return {
    drag: (frameWidth, pointers, moved) => {
      if (pinch || pointers !== 1) return endDrag();
      // After a pinch, the finger that is left starts a drag of its own.
      drag ??= { step: framing.startDrag(frameWidth), start: moved };
      drag.step({ x: moved.x - drag.start.x, y: moved.y - drag.start.y });
    },
    endDrag,
    startPinch: (frameWidth, focus, scale) => {
      endDrag();
      const isSound = Number.isFinite(focus.x) && Number.isFinite(focus.y) && scale > 0;
      pinch = isSound ? { step: framing.startPinch(frameWidth, focus), startScale: scale } : null;
    },
    pinch: (focus, scale) => pinch?.step(focus, scale / pinch.startScale),
    endPinch: () => {
      pinch = null;
    },
  };
}

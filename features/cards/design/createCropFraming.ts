import { createStore, type StoreApi } from 'zustand/vanilla';
import {
  type ImageSize,
  initialUCardBackgroundRotation,
  nextUCardBackgroundRotation,
  resolveUCardBackgroundCrop,
  rotatedUCardBackgroundDimensions,
  UCARD_BACKGROUND_ASPECT_RATIO,
  UCARD_BACKGROUND_MIN_HEIGHT,
  UCARD_BACKGROUND_MIN_WIDTH,
  type UCardBackgroundCrop,
  type UCardBackgroundFraming,
  type UCardBackgroundRotation,
} from '../records/backgroundImage';

const ZOOM_STEP = 1.25;

/** How a photo lies behind the card's frame. */
export interface CropFramingState {
  /** Null shows as much of the photo as fits, centred. */
  framing: UCardBackgroundFraming | null;
  rotation: UCardBackgroundRotation;
  /** The photo was not turned, as too little of it would be left. */
  isTooSmallToTurn: boolean;
}

interface FramePoint {
  x: number;
  y: number;
}

export interface CropFraming {
  store: StoreApi<CropFramingState>;
  zoom: (direction: 'in' | 'out') => void;
  /** Gives the steps of a drag; each takes how far the finger has come, in points of the frame. */
  startDrag: (frameWidth: number) => (moved: FramePoint) => void;
  /** Gives the steps of a pinch around a point of the frame; each takes the scale since the start. */
  startPinch: (frameWidth: number, focus: FramePoint) => (focus: FramePoint, scale: number) => void;
  turn: () => void;
  reset: () => void;
}

/** All positions are in pixels of the turned photo, whatever the size of the frame. */
export function createCropFraming({ width, height }: ImageSize): CropFraming {
  const start: CropFramingState = {
    framing: null,
    rotation: initialUCardBackgroundRotation(width, height),
    isTooSmallToTurn: false,
  };
  const store = createStore(() => start);

  const cropFor = (
    framing: UCardBackgroundFraming | null,
    rotation = store.getState().rotation,
  ): UCardBackgroundCrop => resolveUCardBackgroundCrop(width, height, framing, rotation);
  const currentCrop = () => cropFor(store.getState().framing);
  const currentZoom = () => store.getState().framing?.zoom ?? 1;

  /** What lies beyond an edge is pushed back, so that the next drag starts at the edge. */
  const frame = (wanted: UCardBackgroundFraming, rotation = store.getState().rotation) => {
    const next = { ...centreOf(cropFor(wanted, rotation)), zoom: wanted.zoom };
    const { framing: held, rotation: heldRotation } = store.getState();
    const isSame =
      rotation === heldRotation &&
      held?.centerX === next.centerX &&
      held.centerY === next.centerY &&
      held.zoom === next.zoom;
    if (!isSame) store.setState({ framing: next, rotation });
  };

  return {
    store,

    zoom: (direction) => {
      const { rotation } = store.getState();
      const factor = direction === 'in' ? ZOOM_STEP : 1 / ZOOM_STEP;
      const zoom = clampZoom(currentZoom() * factor, maximumZoom({ width, height }, rotation));
      frame({ ...centreOf(currentCrop()), zoom });
    },

    startDrag: (frameWidth) => {
      const crop = currentCrop();
      const { centerX, centerY } = centreOf(crop);
      const zoom = currentZoom();
      const pixelsPerPoint = crop.width / frameWidth;
      return ({ x, y }) =>
        frame({
          centerX: centerX - x * pixelsPerPoint,
          centerY: centerY - y * pixelsPerPoint,
          zoom,
        });
    },

    startPinch: (frameWidth, start) => {
      const crop = currentCrop();
      const startZoom = currentZoom();
      const pixelsPerPoint = crop.width / frameWidth;
      // This point of the photo stays under the fingers.
      const held = {
        x: crop.originX + start.x * pixelsPerPoint,
        y: crop.originY + start.y * pixelsPerPoint,
      };
      const middle = { x: frameWidth / 2, y: frameWidth / UCARD_BACKGROUND_ASPECT_RATIO / 2 };
      return (focus, scale) => {
        if (![focus.x, focus.y].every(Number.isFinite) || !(scale > 0)) return;
        const { rotation } = store.getState();
        const zoom = clampZoom(startZoom * scale, maximumZoom({ width, height }, rotation));
        const next = cropFor({ centerX: held.x, centerY: held.y, zoom });
        const nextPixelsPerPoint = next.width / frameWidth;
        frame({
          centerX: held.x + (middle.x - focus.x) * nextPixelsPerPoint,
          centerY: held.y + (middle.y - focus.y) * nextPixelsPerPoint,
          zoom,
        });
      };
    },

    turn: () => {
      const { rotation } = store.getState();
      const next = nextUCardBackgroundRotation(rotation);
      const turned = rotatedUCardBackgroundDimensions(width, height, next);
      if (
        turned.width < UCARD_BACKGROUND_MIN_WIDTH ||
        turned.height < UCARD_BACKGROUND_MIN_HEIGHT
      ) {
        store.setState({ isTooSmallToTurn: true });
        return;
      }
      const crop = currentCrop();
      const { centerX, centerY } = centreOf(crop);
      const before = rotatedUCardBackgroundDimensions(width, height, rotation);
      const widest = cropFor(null, next).width;
      const zoom = clampZoom(widest / crop.width, widest / UCARD_BACKGROUND_MIN_WIDTH);
      store.setState({ isTooSmallToTurn: false });
      frame({ centerX: before.height - centerY, centerY: centerX, zoom }, next);
    },

    reset: () => store.setState(start),
  };
}

/** A crop is never narrower than the service takes it. */
export function maximumZoom(photo: ImageSize, rotation: UCardBackgroundRotation): number {
  const widest = resolveUCardBackgroundCrop(photo.width, photo.height, null, rotation).width;
  return widest / UCARD_BACKGROUND_MIN_WIDTH;
}

function clampZoom(zoom: number, maximum: number): number {
  return Math.min(maximum, Math.max(1, zoom));
}

function centreOf({ originX, originY, width, height }: UCardBackgroundCrop) {
  return { centerX: originX + width / 2, centerY: originY + height / 2 };
}

/** A card is 35 wide and 22 high. */
const CARD = { width: 35, height: 22 };

export const UCARD_BACKGROUND_ASPECT_RATIO = CARD.width / CARD.height;
export const UCARD_BACKGROUND_ASPECT_LABEL = '35:22';
export const UCARD_BACKGROUND_MIN_WIDTH = 700;
export const UCARD_BACKGROUND_MIN_HEIGHT = 440;
export const UCARD_BACKGROUND_OUTPUT_WIDTH = 1400;
export const UCARD_BACKGROUND_OUTPUT_HEIGHT = 880;
/** The source limits hold for signatures, too. */
export const UCARD_BACKGROUND_MAX_SOURCE_BYTES = 20 * 1_048_576;
export const UCARD_BACKGROUND_MAX_SOURCE_PIXELS = 25_000_000;
/** Of the encoded JPEG. */
export const UCARD_DESIGN_BACKGROUND_MAX_BYTES = 500_000;
/** Tried in this order until the picture is small enough. */
export const UCARD_BACKGROUND_JPEG_QUALITIES = [0.9, 0.8, 0.7, 0.6] as const;

/** The smaller sizes that are tried when no quality makes the full one small enough. */
const SMALLER_OUTPUTS = [
  { width: 1050, height: 660 },
  { width: UCARD_BACKGROUND_MIN_WIDTH, height: UCARD_BACKGROUND_MIN_HEIGHT },
];

export interface ImageSize {
  width: number;
  height: number;
}

/** Clockwise. */
export type UCardBackgroundRotation = 0 | 90 | 180 | 270;

/** Which part of the turned photo is shown; its centre is in pixels of the turned photo. */
export interface UCardBackgroundFraming {
  centerX: number;
  centerY: number;
  /** 1 shows as much as fits. */
  zoom: number;
}

/** The part of the turned photo that becomes the background, and the size it gets. */
export interface UCardBackgroundCrop extends ImageSize {
  originX: number;
  originY: number;
  outputWidth: number;
  outputHeight: number;
  rotation: UCardBackgroundRotation;
}

export class UCardBackgroundInputError extends Error {
  override readonly name = 'UCardBackgroundInputError';

  constructor(
    readonly reason: 'invalid' | 'tooLarge' | 'tooSmall' | 'compression',
    options?: ErrorOptions,
  ) {
    super('UCARD_DESIGN_BACKGROUND_INVALID', options);
  }
}

export function resolveUCardBackgroundCrop(
  width: number,
  height: number,
  framing: UCardBackgroundFraming | null,
  rotation: UCardBackgroundRotation,
): UCardBackgroundCrop {
  const photo = rotatedUCardBackgroundDimensions(width, height, rotation);
  const widest = Math.min(photo.width, Math.floor((photo.height * CARD.width) / CARD.height));
  const cropWidth = framing
    ? Math.min(widest, Math.max(UCARD_BACKGROUND_MIN_WIDTH, Math.round(widest / framing.zoom)))
    : widest;
  const crop = {
    width: cropWidth,
    height: Math.ceil((cropWidth * CARD.height) / CARD.width),
  };
  const { centerX, centerY } = framing ?? {
    centerX: photo.width / 2,
    centerY: photo.height / 2,
  };
  return {
    originX: originWithin(photo.width, crop.width, centerX),
    originY: originWithin(photo.height, crop.height, centerY),
    ...crop,
    outputWidth: Math.min(crop.width, UCARD_BACKGROUND_OUTPUT_WIDTH),
    outputHeight: Math.min(crop.height, UCARD_BACKGROUND_OUTPUT_HEIGHT),
    rotation,
  };
}

export function ucardBackgroundOutputSizes(crop: UCardBackgroundCrop): ImageSize[] {
  const full = { width: crop.outputWidth, height: crop.outputHeight };
  return [full, ...SMALLER_OUTPUTS.filter((size) => size.width < full.width)];
}

export function rotatedUCardBackgroundDimensions(
  width: number,
  height: number,
  rotation: UCardBackgroundRotation,
): ImageSize {
  const isUpright = rotation === 0 || rotation === 180;
  return isUpright ? { width, height } : { width: height, height: width };
}

/** Refuses photos from which no background can be cut, however they are turned. */
export function initialUCardBackgroundRotation(
  width: number,
  height: number,
): UCardBackgroundRotation {
  if (width >= UCARD_BACKGROUND_MIN_WIDTH && height >= UCARD_BACKGROUND_MIN_HEIGHT) return 0;
  if (height >= UCARD_BACKGROUND_MIN_WIDTH && width >= UCARD_BACKGROUND_MIN_HEIGHT) return 90;
  throw new UCardBackgroundInputError('tooSmall');
}

export function nextUCardBackgroundRotation(
  rotation: UCardBackgroundRotation,
): UCardBackgroundRotation {
  return ((rotation + 90) % 360) as UCardBackgroundRotation;
}

/** How many bytes a Base64 text holds. */
export function ucardImageBase64Bytes(base64: string): number {
  const padding = base64.endsWith('==') ? 2 : base64.endsWith('=') ? 1 : 0;
  return Math.floor((base64.length * 3) / 4) - padding;
}

/** Pushes a crop that would reach over an edge back into the photo. */
function originWithin(photoSide: number, cropSide: number, center: number): number {
  return Math.min(Math.max(0, Math.round(center - cropSide / 2)), photoSide - cropSide);
}

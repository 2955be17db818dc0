export const UCARD_SIGNATURE_MAX_WIDTH = 360;
export const UCARD_SIGNATURE_MAX_HEIGHT = 120;
/** Of the encoded PNG. */
export const UCARD_SIGNATURE_MAX_BYTES = 200_000;

export class UCardSignatureInputError extends Error {
  override readonly name = 'UCardSignatureInputError';

  constructor(
    readonly reason: 'invalid' | 'tooLarge',
    options?: ErrorOptions,
  ) {
    super('UCARD_DESIGN_SIGNATURE_INVALID', options);
  }
}

/**
 * The size to which a signature is scaled, never up. A side may come out a pixel short of its
 * limit: whoever draws the picture must use this very size.
 */
export function fitUCardSignature(
  width: number,
  height: number,
): { width: number; height: number } {
  const isSize = [width, height].every((side) => Number.isSafeInteger(side) && side >= 1);
  if (!isSize) throw new UCardSignatureInputError('invalid');
  const scale = Math.min(1, UCARD_SIGNATURE_MAX_WIDTH / width, UCARD_SIGNATURE_MAX_HEIGHT / height);
  const scaled = (side: number) => Math.max(1, Math.floor(side * scale));
  return { width: scaled(width), height: scaled(height) };
}

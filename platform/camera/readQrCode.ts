import jsQr from 'jsqr';

/** Gives the text of the QR code in a picture, null when it shows none. */
export function readQrCode(
  picture: HTMLVideoElement | HTMLImageElement,
  width: number,
  height: number,
): string | null {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (!context || width === 0 || height === 0) return null;
  context.drawImage(picture, 0, 0, width, height);
  return jsQr(context.getImageData(0, 0, width, height).data, width, height)?.data ?? null;
}

import { base64 } from '@scure/base';
import { isRecord } from '@/api/isRecord';

const PREFIX = 'data:image/png;base64,';
const PAYLOAD = /^[A-Za-z\d+/]*={0,2}$/;
/** Characters that hold the file's start, up to the bit depth. */
const HEADER_LENGTH = 44;
const MAX_LENGTH = 1_048_576;
const MAX_SIDE = 1024;
/** The signature and a first chunk "IHDR" of 13 bytes. */
const PNG_START = [137, 80, 78, 71, 13, 10, 26, 10, 0, 0, 0, 13, 73, 72, 68, 82];

/** Gives a small square PNG in base64; anything else isn't let into the user's pictures. */
export function readMarudoQrImage(params: unknown): string {
  const { dataUrl } = isRecord(params) ? params : {};
  if (typeof dataUrl !== 'string' || !dataUrl.startsWith(PREFIX)) throw invalidImage();
  const payload = dataUrl.slice(PREFIX.length);
  const hasPayload =
    payload.length >= HEADER_LENGTH &&
    payload.length <= MAX_LENGTH &&
    payload.length % 4 === 0 &&
    PAYLOAD.test(payload);
  if (!hasPayload) throw invalidImage();

  const header = readHeader(payload.slice(0, HEADER_LENGTH));
  if (!PNG_START.every((byte, index) => header[index] === byte)) throw invalidImage();
  const view = new DataView(header.buffer, header.byteOffset);
  const width = view.getUint32(16);
  const isSquare = width > 0 && width <= MAX_SIDE && view.getUint32(20) === width;
  if (!isSquare || view.getUint8(24) !== 8) throw new Error('Invalid MARUDO QR image dimensions');
  return payload;
}

function readHeader(text: string): Uint8Array {
  try {
    return base64.decode(text);
  } catch {
    throw invalidImage();
  }
}

const invalidImage = () => new Error('Invalid MARUDO QR image');

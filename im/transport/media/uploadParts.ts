import type { ChatMediaUpload, SentPart, UploadedPart } from './uploadRequests';

const MAX_PART_BYTES = 8 * 1024 * 1024;
const PARTS_AT_ONCE = 2;

interface PartWork {
  /** Throws when the upload was called off. */
  requireCurrent(): void;
  /** Gives the storage's mark for the part. */
  upload(partNumber: number, offset: number, length: number): Promise<string>;
}

/** Gives the number of parts that the file has; fails when those that the service holds don't fit. */
export function validateUploadedParts(
  totalBytes: number,
  chunkBytes: number,
  parts: readonly UploadedPart[],
): number {
  if (!isSize(totalBytes) || !isSize(chunkBytes) || chunkBytes > MAX_PART_BYTES) {
    throw new Error('MEDIA_UPLOAD_SESSION_INVALID');
  }
  const count = Math.ceil(totalBytes / chunkBytes);
  const areDistinct = new Set(parts.map((part) => part.partNumber)).size === parts.length;
  const doFit = parts.every(
    ({ partNumber, etag, sizeBytes }) =>
      isSize(partNumber) &&
      partNumber <= count &&
      etag !== '' &&
      sizeBytes === partLength(totalBytes, chunkBytes, partNumber),
  );
  if (!areDistinct || !doFit) throw new Error('MEDIA_UPLOAD_PARTS_INVALID');
  return count;
}

/** Sends what the service lacks, two parts at a time, and gives all parts in their order. */
export async function resumeUploadParts(
  { totalBytes, chunkBytes, uploadedParts }: ChatMediaUpload,
  { requireCurrent, upload }: PartWork,
): Promise<readonly SentPart[]> {
  const count = validateUploadedParts(totalBytes, chunkBytes, uploadedParts);
  const etags = new Map(uploadedParts.map(({ partNumber, etag }) => [partNumber, etag]));
  const missing = Array.from({ length: count }, (_, index) => index + 1).filter(
    (partNumber) => !etags.has(partNumber),
  );

  const work = async () => {
    for (let partNumber = missing.shift(); partNumber; partNumber = missing.shift()) {
      requireCurrent();
      const offset = (partNumber - 1) * chunkBytes;
      const length = partLength(totalBytes, chunkBytes, partNumber);
      const etag = await upload(partNumber, offset, length);
      requireCurrent();
      if (!etag) throw new Error('MEDIA_UPLOAD_ETAG_MISSING');
      etags.set(partNumber, etag);
    }
  };
  const stopOthers = (error: unknown) => {
    missing.length = 0;
    throw error;
  };
  await Promise.all(Array.from({ length: PARTS_AT_ONCE }, () => work().catch(stopOthers)));
  requireCurrent();
  return [...etags]
    .map(([partNumber, etag]) => ({ partNumber, etag }))
    .sort((one, other) => one.partNumber - other.partNumber);
}

/** The last part is what is left. */
function partLength(totalBytes: number, chunkBytes: number, partNumber: number): number {
  return Math.min(chunkBytes, totalBytes - (partNumber - 1) * chunkBytes);
}

function isSize(value: number): boolean {
  return Number.isSafeInteger(value) && value > 0;
}

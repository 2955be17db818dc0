/*
 * Takes a file in numbered parts and hands the joined bytes to the store. An upload is made by
 * create, gets a signed address per part from targetFor, receives the bytes in serve and is joined
 * by complete; look then moves it from processing to ready, from when on describe shows the media.
 * Parts, status and lifetime lie in one in-memory record, shared by the owner's calls and the PUT
 * requests to the storage.
 */
import { createHash, randomUUID } from 'node:crypto';
import { IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import type { Conditions } from '../../conditions';
import { isRecord, type StandinReply, type StandinRequest } from '../../http';
import { ApiCode, ApiRefusal, invalidRequest, refusal } from '../../wallet-core/envelope';
import { choiceIn, type Fields, textIn, wholeIn } from '../fields';
import type { Person } from '../people/People';
import { isSigned, type MediaFile, type MediaKind, type MediaStore, sign } from './MediaStore';

type Part = { etag: string; bytes: Buffer };

type Upload = {
  readonly uploadId: string;
  readonly requestId: string;
  readonly owner: Person;
  readonly kind: MediaKind;
  readonly name: string;
  readonly mimeType: string;
  readonly totalBytes: number;
  /**
   * Fixed at creation, since part numbers and lengths are worked out from it; a later change of
   * the setting leaves this upload alone.
   */
  readonly chunkBytes: number;
  readonly parts: Map<number, Part>;
  status: 'uploading' | 'processing' | 'ready' | 'aborted';
  expiresAt: number;
  pollsLeft: number;
  file: MediaFile | null;
};

const LIFE = 24 * 60 * 60_000;
const ROOT = '/im-uploads/';
const KINDS = ['image', 'video', 'file', 'audio'] as const;

/** Files on their way here, in parts that go straight to the storage. */
export class Uploads {
  /** Of new uploads. */
  chunkBytes = 5 * 1024 * 1024;
  /** How often new uploads are said to be in the works. */
  pollsBeforeReady = 0;
  private readonly uploads = new Map<string, Upload>();

  constructor(
    private readonly conditions: Conditions,
    private readonly store: MediaStore,
  ) {}

  /** The same request makes no second upload. */
  create(owner: Person, fields: Fields): Upload {
    const requestId = textIn(fields, 'requestId');
    // The match is by owner and request id, whatever the status, and the other fields are then not
    // read. Two people may use the same id.
    const known = this.list().find((item) => item.owner === owner && item.requestId === requestId);
    if (known) return known;
    const upload: Upload = {
      uploadId: randomUUID(),
      requestId,
      owner,
      kind: choiceIn(fields, 'kind', KINDS),
      name: textIn(fields, 'name'),
      mimeType: textIn(fields, 'mimeType'),
      totalBytes: wholeIn(fields, 'sizeBytes', 1, 2 ** 31),
      chunkBytes: this.chunkBytes,
      parts: new Map(),
      status: 'uploading',
      expiresAt: this.conditions.now() + LIFE,
      pollsLeft: this.pollsBeforeReady,
      file: null,
    };
    this.uploads.set(upload.uploadId, upload);
    return upload;
  }

  list(): Upload[] {
    return [...this.uploads.values()];
  }

  get(owner: Person, uploadId: string): Upload {
    const upload = this.uploads.get(uploadId);
    // An unknown id and somebody else's upload get the same answer, so the reply does not tell
    // whether the id exists.
    if (upload?.owner !== owner) throw new ApiRefusal(404, ApiCode.missing, 'Upload not found');
    return upload;
  }

  /** All that are under way lapse. */
  expire(): void {
    for (const upload of this.uploads.values()) upload.expiresAt = 0;
  }

  /** Each look brings an upload that is in the works nearer to its end. */
  look(upload: Upload): void {
    if (upload.status !== 'processing') return;
    // With pollsBeforeReady at 2, the look within complete leaves 1, the next leaves 0, and the
    // one after makes it ready. At 0, complete itself ends with ready.
    if (upload.pollsLeft > 0) upload.pollsLeft -= 1;
    else upload.status = 'ready';
  }

  targetFor(upload: Upload, partNumber: number) {
    this.requireOpen(upload);
    // Called for its check of the part number alone; the length is not used.
    lengthOf(upload, partNumber);
    const path = sign(`${ROOT}${upload.uploadId}/${partNumber}`);
    return {
      uploadUrl: `https://${IM_MEDIA_STORAGE_HOST}${path}`,
      uploadId: upload.uploadId,
      partNumber,
      method: 'PUT',
      headers: { 'Content-Type': 'application/octet-stream' },
    };
  }

  complete(upload: Upload, parts: unknown): void {
    // A repeated call changes nothing, so the file is not stored twice.
    if (upload.status === 'processing' || upload.status === 'ready') return;
    this.requireOpen(upload);
    const count = Math.ceil(upload.totalBytes / upload.chunkBytes);
    // The list has to number the parts from 1 upwards without a gap; the same parts in another
    // order are refused.
    const isWhole =
      Array.isArray(parts) &&
      parts.length === count &&
      parts.every(
        (part, index) =>
          isRecord(part) &&
          part.partNumber === index + 1 &&
          part.etag === upload.parts.get(index + 1)?.etag,
      );
    if (!isWhole) throw invalidRequest('The parts are not those that were uploaded');
    const { owner, kind, name, mimeType } = upload;
    // The map keeps the order of first arrival, so parts that came as 3, 1, 2 have to be sorted
    // before they are joined.
    const pieces = [...upload.parts].sort(([one], [other]) => one - other);
    const bytes = Buffer.concat(pieces.map(([, part]) => part.bytes));
    upload.file = this.store.add({ owner, kind, name, mimeType, bytes });
    upload.status = 'processing';
    this.look(upload);
  }

  describe(upload: Upload) {
    // The file exists from processing on, but its media is shown only once the upload is ready.
    const { uploadId, status, totalBytes, chunkBytes, parts, file } = upload;
    return {
      uploadId,
      status,
      totalBytes,
      chunkBytes,
      expiresAt: new Date(upload.expiresAt).toISOString(),
      uploadedParts: [...parts].map(([partNumber, { etag, bytes }]) => ({
        partNumber,
        etag,
        sizeBytes: bytes.length,
      })),
      ...(status === 'ready' && file && { media: this.store.describe(file) }),
    };
  }

  /** The storage's side: it knows no accounts, only addresses that were given out. */
  readonly serve = (request: StandinRequest): StandinReply | null => {
    if (request.method !== 'PUT' || !request.path.startsWith(ROOT)) return null;
    const [uploadId = '', number = ''] = request.path.slice(ROOT.length).split('/');
    const upload = this.uploads.get(uploadId);
    const { authorization, cookie } = request.headers;
    // The signature covers the path with its upload id and part number, so an address does not
    // work for another part. Requests that carry account headers are turned away, which exposes a
    // client that sends them along to the storage.
    if (!upload || !isSigned(request) || authorization || cookie) return { status: 403 };
    if (request.bytes.length !== lengthOf(upload, Number(number))) return { status: 400 };
    const etag = `"${createHash('md5').update(request.bytes).digest('hex')}"`;
    // Sending a part again replaces its bytes and etag, so complete then needs the newer etag if
    // the content differs.
    upload.parts.set(Number(number), { etag, bytes: request.bytes });
    return { status: 200, headers: { ETag: etag } };
  };

  private requireOpen({ status, expiresAt }: Upload): void {
    if (status === 'uploading' && expiresAt > this.conditions.now()) return;
    throw refusal('The upload is over');
  }
}

/**
 * Parts are full except for the last, which takes the rest: 12 MiB in chunks of 5 MiB give 5, 5
 * and 2. A size that divides evenly, such as 10 MiB, ends with a full part.
 */
function lengthOf({ totalBytes, chunkBytes }: Upload, partNumber: number): number {
  const count = Math.ceil(totalBytes / chunkBytes);
  wholeIn({ partNumber }, 'partNumber', 1, count);
  return Math.min(chunkBytes, totalBytes - (partNumber - 1) * chunkBytes);
}

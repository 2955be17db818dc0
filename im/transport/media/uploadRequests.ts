import { isRecord } from '@/api/isRecord';
import { toRecord } from '@/im/requests/answers';
import { imRequest } from '@/im/requests/imRequest';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { TRANSPORT_ROOT } from '@/im/requests/transportRequests';
import type { ChatMediaKind } from './chatMedia';

/** What the service knows of a file on its way there. */
export interface ChatMediaUpload {
  readonly uploadId: string;
  /** "uploading", "completing", "processing", "ready", "aborted", "failed" or "cleanup". */
  readonly status: string;
  /** When the service stops taking parts. */
  readonly expiresAt?: number;
  readonly totalBytes: number;
  readonly chunkBytes: number;
  readonly uploadedParts: readonly UploadedPart[];
  /** Once it is ready; for `validatedMedia`. */
  readonly media: unknown;
}

/** One that the storage has taken, with the mark that it gave for it. */
export interface SentPart {
  /** From 1. */
  readonly partNumber: number;
  readonly etag: string;
}

export interface UploadedPart extends SentPart {
  readonly sizeBytes: number;
}

interface NewUpload {
  /** The same id never makes a second upload. */
  readonly requestId: string;
  readonly kind: ChatMediaKind;
  readonly name: string;
  readonly mimeType: string;
  readonly sizeBytes: number;
}

const ROOT = `${TRANSPORT_ROOT}/media/uploads`;
const GONE: readonly unknown[] = [404, 410];

export async function createUpload(
  upload: NewUpload,
  signal: AbortSignal,
): Promise<ChatMediaUpload> {
  return readUpload(await imRequest(ROOT, { method: 'POST', json: upload, signal }));
}

export async function getUpload(uploadId: string, signal: AbortSignal): Promise<ChatMediaUpload> {
  return readUpload(await imRequest(pathOf(uploadId), { signal }));
}

/** Null for one that the service has forgotten. */
export async function findUpload(
  uploadId: string,
  signal: AbortSignal,
): Promise<ChatMediaUpload | null> {
  try {
    return await getUpload(uploadId, signal);
  } catch (error) {
    if (GONE.includes(imRequestFailureStatus(error))) return null;
    throw error;
  }
}

/** Gives where the part goes; `readPartTarget` checks it. */
export async function requestPartTarget(
  uploadId: string,
  partNumber: number,
  signal: AbortSignal,
): Promise<unknown> {
  return imRequest(`${pathOf(uploadId)}/parts`, { method: 'POST', json: { partNumber }, signal });
}

export async function completeUpload(
  uploadId: string,
  parts: readonly SentPart[],
  signal: AbortSignal,
): Promise<ChatMediaUpload> {
  const path = `${pathOf(uploadId)}/complete`;
  return readUpload(await imRequest(path, { method: 'POST', json: { parts }, signal }));
}

function pathOf(uploadId: string): string {
  return `${ROOT}/${encodeURIComponent(uploadId)}`;
}

function readUpload(answer: unknown): ChatMediaUpload {
  const upload = toRecord(answer);
  const { uploadId, status, expiresAt, totalBytes, chunkBytes, uploadedParts, media } = upload;
  if (
    typeof uploadId !== 'string' ||
    uploadId === '' ||
    typeof status !== 'string' ||
    typeof totalBytes !== 'number' ||
    typeof chunkBytes !== 'number'
  ) {
    throw new Error('MEDIA_UPLOAD_SESSION_INVALID');
  }
  return {
    uploadId,
    status,
    expiresAt: typeof expiresAt === 'string' ? Date.parse(expiresAt) : undefined,
    totalBytes,
    chunkBytes,
    uploadedParts: readParts(uploadedParts ?? []),
    media,
  };
}

function readParts(parts: unknown): readonly UploadedPart[] {
  if (!Array.isArray(parts) || !parts.every(isUploadedPart)) {
    throw new Error('MEDIA_UPLOAD_PARTS_INVALID');
  }
  return parts;
}

function isUploadedPart(part: unknown): part is UploadedPart {
  return (
    isRecord(part) &&
    typeof part.partNumber === 'number' &&
    typeof part.etag === 'string' &&
    typeof part.sizeBytes === 'number'
  );
}

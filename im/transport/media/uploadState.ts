import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { toRecord } from '@/im/requests/answers';
import { recordStore } from '@/platform/record-store/recordStore';

/** By what a file's upload is found again after a failure or a restart. */
export interface ChatMediaUploadState {
  readonly requestId: string;
  /** Set once the service has answered to the request. */
  readonly uploadId?: string;
}

interface UploadKey {
  readonly baseUrl: string;
  readonly accountId: string;
  readonly userId: string;
  readonly uri: string;
  readonly size: number;
  readonly modificationTime: number | null;
}

/** A file that has changed is another file. */
export function uploadStateKey(key: UploadKey): string {
  const { baseUrl, accountId, userId, uri, size, modificationTime } = key;
  const parts = JSON.stringify([baseUrl, accountId, userId, uri, size, modificationTime]);
  return `im-media-upload:v1:${bytesToHex(sha256(utf8ToBytes(parts)))}`;
}

export function newUploadState(): ChatMediaUploadState {
  return { requestId: crypto.randomUUID() };
}

/** Null for a file whose upload has not begun. */
export async function readUploadState(key: string): Promise<ChatMediaUploadState | null> {
  const text = await recordStore.get(key);
  if (text === null) return null;
  const { requestId, uploadId } = toRecord(JSON.parse(text));
  const isUploadId = uploadId === undefined || typeof uploadId === 'string';
  if (typeof requestId !== 'string' || !isUploadId) {
    throw new Error('MEDIA_UPLOAD_LOCAL_STATE_INVALID');
  }
  return { requestId, uploadId };
}

export async function saveUploadState(key: string, state: ChatMediaUploadState): Promise<void> {
  await recordStore.set(key, JSON.stringify(state));
}

/*
 * Takes one file from the device to a finished media entry: it is measured, its upload is found or
 * begun, the lacking parts are sent, the upload is completed and then polled until it is
 * processed. The state in the record store ties the file to its upload and is removed only once
 * the media has been read, so a call that fails earlier leaves the next one something to go on
 * from. One scope runs through all the steps: its signal goes into the requests, and
 * requireCurrent is asked again after waits, because the user may have changed or the caller may
 * have called it off meanwhile.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { attachmentPolicyError } from '@/im/model/attachmentPolicy';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import { files } from '@/platform/files/files';
import { recordStore } from '@/platform/record-store/recordStore';
import {
  ATTACHMENT_KINDS,
  type ChatMedia,
  type ChatMediaKind,
  validatedMedia,
} from './media/chatMedia';
import { readPartTarget } from './media/partTarget';
import { sendPart } from './media/sendPart';
import { resumeUploadParts } from './media/uploadParts';
import {
  type ChatMediaUpload,
  completeUpload,
  createUpload,
  findUpload,
  getUpload,
  requestPartTarget,
} from './media/uploadRequests';
import { openUploadScope, type UploadScope } from './media/uploadScope';
import {
  newUploadState,
  readUploadState,
  saveUploadState,
  uploadStateKey,
} from './media/uploadState';

export interface ChatMediaFile {
  /** Of a file on this device. */
  readonly uri: string;
  readonly kind: ChatMediaKind;
  readonly name: string;
  readonly mimeType: string;
  /** In seconds. */
  readonly duration?: number;
}

/** The file as it was when its upload began. */
interface MeasuredFile extends ChatMediaFile {
  readonly size: number;
  /**
   * Compared again with each part that is read. Null equals null there, so a file without a known
   * time can still be sent.
   */
  readonly modificationTime: number | null;
}

const POLL_MS = 2000;
/**
 * With 2000 ms before each poll, a call waits four minutes at most, plus the time of the requests.
 */
const MAX_POLLS = 120;
const ENDED: readonly string[] = ['aborted', 'failed', 'cleanup'];

/**
 * Brings a file to the media service, part by part. After a failure or a restart of the app the next
 * call for the same file goes on where this one ended.
 */
export async function uploadChatMedia(
  input: ChatMediaFile,
  callerSignal?: AbortSignal,
): Promise<ChatMedia> {
  const file = await measure(input);
  const scope = openUploadScope(callerSignal);
  try {
    const { accountId, userId } = scope;
    // The spread hands in the measured size and modification time as well, so that a changed file
    // doesn't find the state of its older version.
    const stateKey = uploadStateKey({ baseUrl: getAppApiBaseUrl(), accountId, userId, ...file });
    scope.requireCurrent();
    const begun = await openUpload(file, stateKey, scope);
    if (begun.totalBytes !== file.size) throw new Error('MEDIA_UPLOAD_SESSION_INVALID');
    const sent = await sendFile(file, begun, scope);
    const media = readMedia(await waitUntilProcessed(sent, scope));
    // Not earlier: a call that fails while the file is processed needs this state for the next try
    // to find the upload.
    await recordStore.remove(stateKey);
    return media;
  } finally {
    scope.end();
  }
}

async function measure(file: ChatMediaFile): Promise<MeasuredFile> {
  // An unknown size counts as 0 and is left to the attachment policy to judge.
  const size = (await files.readSize(file.uri)) ?? 0;
  const error = attachmentPolicyError(ATTACHMENT_KINDS[file.kind], size, file.duration);
  if (error) throw new Error(error);
  return { ...file, size, modificationTime: await files.readModificationTime(file.uri) };
}

/** Finds the upload that an earlier call has begun, or begins one. */
async function openUpload(
  { kind, name, mimeType, size }: MeasuredFile,
  stateKey: string,
  scope: UploadScope,
): Promise<ChatMediaUpload> {
  const stored = await readUploadState(stateKey);
  scope.requireCurrent();
  if (stored?.uploadId) {
    const known = await findUpload(stored.uploadId, scope.signal);
    scope.requireCurrent();
    if (known && canGoOn(known)) return known;
  }

  // Stored before it is sent: whose answer gets lost is asked for again, not made a second time.
  const isUnanswered = stored !== null && !stored.uploadId;
  // A state with a request id alone means that no answer came, and the same id is sent again. A
  // state whose upload has ended gets a new id, since the old one stands for the ended upload.
  const { requestId } = isUnanswered ? stored : newUploadState();
  if (!isUnanswered) await saveUploadState(stateKey, { requestId });
  scope.requireCurrent();
  const upload = await createUpload(
    { requestId, kind, name, mimeType, sizeBytes: size },
    scope.signal,
  );
  scope.requireCurrent();
  await saveUploadState(stateKey, { requestId, uploadId: upload.uploadId });
  scope.requireCurrent();
  return upload;
}

/**
 * The expiry counts only while parts are still being sent, and the very moment of expiry is
 * already too late. An upload in processing or ready goes on whatever its expiry says.
 */
function canGoOn({ status, expiresAt }: ChatMediaUpload): boolean {
  const isOver = status === 'uploading' && expiresAt !== undefined && expiresAt <= clock.now();
  return !isOver && !ENDED.includes(status);
}

/**
 * An upload in processing or ready is given back as it is. One in completing has all its parts, so
 * the service's own list is sent with the request to complete it, and no bytes are read.
 */
async function sendFile(
  file: MeasuredFile,
  upload: ChatMediaUpload,
  scope: UploadScope,
): Promise<ChatMediaUpload> {
  const { uploadId, status, uploadedParts } = upload;
  if (status !== 'uploading' && status !== 'completing') return upload;
  const parts =
    status === 'completing'
      ? uploadedParts.map(({ partNumber, etag }) => ({ partNumber, etag }))
      : await resumeUploadParts(upload, {
          requireCurrent: scope.requireCurrent,
          upload: (partNumber, offset, length) =>
            uploadPart(file, { uploadId, partNumber, offset, length }, scope),
        });
  return completeUpload(uploadId, parts, scope.signal);
}

async function uploadPart(
  file: MeasuredFile,
  part: { uploadId: string; partNumber: number; offset: number; length: number },
  scope: UploadScope,
): Promise<string> {
  const answer = await requestPartTarget(part.uploadId, part.partNumber, scope.signal);
  scope.requireCurrent();
  const target = readPartTarget(answer, part);
  const bytes = await files.readBytes(file.uri, part.offset, part.length);
  // Read after the bytes, so that a change during the reading is noticed too.
  const modificationTime = await files.readModificationTime(file.uri);
  // Parts of two versions must not become one file.
  if (bytes.length < part.length || modificationTime !== file.modificationTime) {
    throw new Error('MEDIA_UPLOAD_FILE_CHANGED');
  }
  // Reading takes time: the user may have changed before the bytes leave the device.
  scope.requireCurrent();
  return sendPart(target, bytes, scope);
}

async function waitUntilProcessed(
  sent: ChatMediaUpload,
  scope: UploadScope,
): Promise<ChatMediaUpload> {
  let upload = sent;
  for (let poll = 0; upload.status === 'processing' && poll < MAX_POLLS; poll += 1) {
    await delay(POLL_MS);
    scope.requireCurrent();
    upload = await getUpload(upload.uploadId, scope.signal);
  }
  // Needed when the loop didn't run at all: nothing else has checked the scope since the upload
  // was completed.
  scope.requireCurrent();
  return upload;
}

function readMedia({ status, media }: ChatMediaUpload): ChatMedia {
  // Kept apart from a failure: the stored state remains, and a later call can still find the file
  // ready.
  if (status === 'processing') throw new Error('social.mediaProcessing');
  if (status !== 'ready' || !media) throw new Error('social.mediaUploadFailed');
  return validatedMedia(media);
}

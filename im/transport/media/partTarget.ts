import { IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { toRecord } from '@/im/requests/answers';
import { isMediaAddress } from './isMediaAddress';

/** Where a part goes. Whoever has the address may write there: it belongs in no log and no error. */
export interface PartTarget {
  readonly url: string;
  readonly headers: Headers;
}

interface AskedPart {
  readonly uploadId: string;
  readonly partNumber: number;
  /** In bytes. */
  readonly length: number;
}

/** What the storage's signature may cover; anything else could carry the user's own rights there. */
const ALLOWED_HEADER = /^(content-type|content-md5|x-amz-[a-z0-9-]+)$/i;

export function readPartTarget(answer: unknown, part: AskedPart): PartTarget {
  const { uploadUrl, uploadId, partNumber, method, headers } = toRecord(answer);
  const isForPart =
    uploadId === part.uploadId && partNumber === part.partNumber && method === 'PUT';
  if (!isForPart || !isMediaAddress(uploadUrl, IM_MEDIA_STORAGE_HOST)) {
    throw new Error('MEDIA_UPLOAD_TARGET_INVALID');
  }
  return { url: uploadUrl, headers: readHeaders(headers, String(part.length)) };
}

function readHeaders(signed: unknown, length: string): Headers {
  const headers = new Headers();
  for (const [name, value] of Object.entries(toRecord(signed))) {
    if (name.toLowerCase() === 'content-length') {
      if (value !== length) throw new Error('MEDIA_UPLOAD_LENGTH_INVALID');
    } else if (typeof value === 'string' && ALLOWED_HEADER.test(name)) {
      headers.set(name, value);
    } else {
      throw new Error('MEDIA_UPLOAD_HEADERS_INVALID');
    }
  }
  headers.set('Content-Length', length);
  return headers;
}

/*
 * Fetches a background or signature picture of a card order and returns it as a data address. The
 * request goes out only after the sign-in check, and readImage then tests the response's type,
 * size and first bytes against the MEDIA entry for that kind.
 */
import { base64 } from '@scure/base';
import { walletCoreBinaryRequest } from '@/api/wallet-core/request';
import { UCARD_SIGNATURE_MAX_BYTES } from '../records/signatureImage';
import { id, invalid } from '../records/values';
import { orderPath } from './orderRequests';
import { requireSignedIn, type UCardAccess, ucardPath } from './ucardRequest';

const MEDIA = {
  background: {
    type: 'image/jpeg',
    maxBytes: 524_288,
    start: [0xff, 0xd8, 0xff],
  },
  signature: {
    type: 'image/png',
    maxBytes: UCARD_SIGNATURE_MAX_BYTES,
    start: [0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a],
  },
} as const;

export type UCardDesignMediaKind = keyof typeof MEDIA;

/** Gives a picture of an order's design, or of the review named, as a data address. */
export async function fetchUCardDesignMedia(
  access: UCardAccess,
  kind: UCardDesignMediaKind,
  { orderNo, revision }: { orderNo: string; revision?: string },
  signal?: AbortSignal,
): Promise<string> {
  requireSignedIn(access);
  const path =
    revision === undefined
      ? `${orderPath(orderNo)}/design/${kind}`
      : `${orderPath(orderNo)}/design-review/${kind}?revision=${id(revision)}`;
  const read = (response: Response) => readImage(response, kind);
  return walletCoreBinaryRequest(ucardPath(path), access, read, signal);
}

/** What is no such picture, or too large, is refused before it is read where possible. */
async function readImage(response: Response, kind: UCardDesignMediaKind): Promise<string> {
  const { type, maxBytes, start } = MEDIA[kind];
  const { headers } = response;
  // Parameters and case are dropped, so "Image/PNG; x=1" compares as "image/png".
  const sentType = headers.get('content-type')?.split(';', 1)[0]?.trim().toLowerCase();
  // A missing length reads as 0 and passes here, which is why the size is checked again on the
  // bytes received.
  if (sentType !== type || Number(headers.get('content-length')) > maxBytes) invalid();
  const bytes = new Uint8Array(await response.arrayBuffer());
  // The declared type alone doesn't suffice: the content must also begin with the bytes listed for
  // its kind. An empty body fails, as its first byte is undefined.
  const isImage = bytes.length <= maxBytes && start.every((byte, index) => bytes[index] === byte);
  return isImage ? `data:${type};base64,${base64.encode(bytes)}` : invalid();
}

import { createHmac, randomBytes } from 'node:crypto';
import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import type { StandinReply, StandinRequest } from '../../http';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import { readDuration } from './readDuration';

export type MediaKind = 'image' | 'video' | 'file' | 'audio';

export type MediaFile = {
  /** 32 hex digits and the ending of its name. */
  readonly id: string;
  readonly owner: Person;
  readonly kind: MediaKind;
  readonly name: string;
  readonly mimeType: string;
  readonly bytes: Buffer;
};

/** The smaller copies of each kind; the stand-in serves the original for them. */
const COPIES: Record<MediaKind, string[]> = {
  image: ['thumbnail', 'screen', 'preview'],
  video: ['poster', 'preview'],
  file: [],
  audio: [],
};
const POSTER =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 9"><rect width="16" height="9" fill="#334155"/></svg>';
const ROOT = '/im-media/';
/** Of files in topics, which lie at the service itself. */
const TALK_ROOT = '/im/transport/media/';
const PICTURE_ROOT = '/im-pictures/';
const secret = randomBytes(32);

/** Chat media, each at addresses that nobody can guess. */
export class MediaStore {
  private readonly files = new Map<string, MediaFile>();
  /** Part of every address: another one ends all that were given out. */
  private round = 1;

  add(file: Omit<MediaFile, 'id'>): MediaFile {
    const ending = /\.([a-z0-9]{1,10})$/.exec(file.name.toLowerCase())?.[1] ?? 'bin';
    const stored = { ...file, id: `${randomBytes(16).toString('hex')}.${ending}` };
    this.files.set(stored.id, stored);
    return stored;
  }

  get(id: string): MediaFile {
    const file = this.files.get(id);
    if (!file) throw new ApiRefusal(404, ApiCode.missing, 'File not found');
    return file;
  }

  describe({ id, kind, name, mimeType, bytes }: MediaFile) {
    const variants = ['original', ...COPIES[kind]].map((variant) => [
      variant,
      { url: this.addressOf(id, variant) },
    ]);
    return {
      file: id,
      mediaId: id,
      kind,
      name,
      mimeType,
      sizeBytes: bytes.length,
      ...((kind === 'video' || kind === 'audio') && { durationMs: readDuration(bytes) }),
      variants: Object.fromEntries(variants),
    };
  }

  /** Originals lie in the storage, copies at the delivery service. */
  addressOf(id: string, variant: string): string {
    const host = variant === 'original' ? IM_MEDIA_STORAGE_HOST : IM_MEDIA_CDN_HOST;
    return `https://${host}${sign(`${ROOT}${id}/${variant}/${this.round}`)}`;
  }

  talkAddressOf({ id }: MediaFile, host: string): string {
    return `http://${host}${sign(`${TALK_ROOT}${id}/original/${this.round}`)}`;
  }

  /** For pictures of topics, which everybody may see: it is short, and lasts. */
  pictureAddressOf({ id }: MediaFile): string {
    return `https://${IM_MEDIA_CDN_HOST}${PICTURE_ROOT}${id}`;
  }

  /** As time does: whoever wants a file has to ask for its addresses anew. */
  expireAddresses(): void {
    this.round += 1;
  }

  /** Null for what is no address of a file. */
  readonly serve = (request: StandinRequest): StandinReply | null => {
    const picture =
      request.method === 'GET' &&
      request.path.startsWith(PICTURE_ROOT) &&
      this.files.get(request.path.slice(PICTURE_ROOT.length));
    if (picture) {
      const { bytes, mimeType } = picture;
      return { status: 200, bytes, headers: { 'Content-Type': mimeType } };
    }
    const root = [ROOT, TALK_ROOT].find((each) => request.path.startsWith(each));
    if (request.method !== 'GET' || !root) return null;
    const [id = '', variant, round] = request.path.slice(root.length).split('/');
    const file = this.files.get(id);
    if (!file || round !== String(this.round) || !isSigned(request)) return { status: 403 };
    if (variant === 'poster') {
      return {
        status: 200,
        bytes: Buffer.from(POSTER),
        headers: { 'Content-Type': 'image/svg+xml' },
      };
    }
    return { status: 200, bytes: file.bytes, headers: { 'Content-Type': file.mimeType } };
  };
}

/** A path that proves by itself that it was given out. */
export function sign(path: string): string {
  return `${path}?signature=${signatureOf(path)}`;
}

export function isSigned({ path, query }: StandinRequest): boolean {
  return query.get('signature') === signatureOf(path);
}

function signatureOf(path: string): string {
  return createHmac('sha256', secret).update(path).digest('hex');
}

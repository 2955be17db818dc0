/*
 * Describes the medium of a message and decides which addresses may be used for it. Addresses go
 * through parseAddress, which gives null for anything too long or not a text; the web and file
 * readers then apply their own rules and return the normalized address or undefined.
 * invalidateGeneratedLegacyMedia uses the same parsing to find copies saved under the cache and
 * takes them out of a message. Nothing here touches a file or the network.
 */
import { parseUrl } from '@/config/parseUrl';
import type { ImAttachmentKind } from './attachmentPolicy';
import { ImMessageType } from './imEnums';
import type { NativeImMessage } from './nativeImMessage';
import type { LegacyMediaReason, LegacyMediaState } from './transportMessage';

export interface NativeImMessageMedia {
  readonly kind: ImAttachmentKind;
  readonly uri?: string;
  readonly localUri?: string;
  readonly thumbnailUri?: string;
  /**
   * Undefined for a message without legacyMedia, as opposed to 'unavailable' for one whose medium
   * is known to be lost.
   */
  readonly legacyStatus?: LegacyMediaState['status'];
}

const MAX_ADDRESS = 8192;
/** The app's own files: /data/user/0/<package>/files/… */
const OWN_FILE = /^\/data\/(?:user\/\d+|data)\/[\w.]+\/(?:files|cache|app_rcdb)\//;
/** What the reader of the older history saves itself. */
const GENERATED_FILE =
  /\/cache\/legacy-im-history-[0-9a-f-]{36}\/media\/[0-9a-f]{64}\.(?:amr|jpg|png)$/;

/**
 * Types that aren't listed end up as 'file' in nativeImMessageMedia, and a mediaKind on the
 * message goes before this table.
 */
const KINDS: ReadonlyMap<ImMessageType | undefined, ImAttachmentKind> = new Map([
  [ImMessageType.IMAGE, 'image'],
  [ImMessageType.GIF, 'image'],
  [ImMessageType.VOICE, 'voice'],
  [ImMessageType.SIGHT, 'video'],
]);
/**
 * Lets through only reasons that LegacyMediaReason knows, and turns the underscores of the last
 * one into hyphens. Any other text gives undefined.
 */
const REASONS: ReadonlyMap<string | undefined, LegacyMediaReason> = new Map([
  ['missing', 'missing'],
  ['invalid-content', 'invalid-content'],
  ['invalid-data', 'invalid-data'],
  ['unsafe-local', 'unsafe-local'],
  ['format', 'format'],
  ['io', 'io'],
  ['cache_budget_rebuild_required', 'cache-budget-rebuild-required'],
]);

export function nativeImMessageMedia(message: NativeImMessage): NativeImMessageMedia | undefined {
  // A message whose medium is lost has no address but still has legacyMedia, so it goes on to be
  // described, with its status.
  if (!message.mediaUri && !message.legacyMedia) return undefined;
  return {
    kind: message.mediaKind ?? KINDS.get(message.raw.messageType) ?? 'file',
    uri: message.mediaUri,
    localUri: message.mediaLocalUri,
    thumbnailUri: message.mediaThumbnailUri,
    legacyStatus: message.legacyMedia?.status,
  };
}

/** The saved copies are gone once the older history's reader starts its cache anew. */
export function invalidateGeneratedLegacyMedia(message: NativeImMessage): NativeImMessage {
  // Only messages from the older history can point to these copies; others are returned untouched.
  if (message.historySource !== 'rongcloud') return message;
  const { mediaUri, mediaLocalUri, mediaThumbnailUri, legacyMedia, ...rest } = message;
  // One saved address is enough to drop both, so no message keeps half of its medium.
  const isMediaGone =
    isGeneratedLegacyMediaUri(mediaLocalUri) || isGeneratedLegacyMediaUri(mediaUri);
  const isThumbnailGone = isGeneratedLegacyMediaUri(mediaThumbnailUri);
  // Returning the same object lets callers tell by identity that nothing changed.
  if (!isMediaGone && !isThumbnailGone) return message;
  return {
    ...rest,
    ...(!isMediaGone && { mediaUri, mediaLocalUri }),
    ...(!isThumbnailGone && { mediaThumbnailUri }),
    legacyMedia:
      isMediaGone || !mediaUri ? { status: 'unavailable', reason: 'cache-rebuilt' } : legacyMedia,
  };
}

export function legacyRemoteMediaUri(value: unknown): string | undefined {
  const url = parseAddress(value);
  const isWeb = url?.protocol === 'https:' || url?.protocol === 'http:';
  return isWeb && !url.username && !url.password && !url.hash ? url.href : undefined;
}

/** Only files of the app itself, however the address is written. */
export function legacyNativeMediaUri(value: unknown): string | undefined {
  const url = parseAddress(value);
  if (url?.protocol !== 'file:') return undefined;
  if (url.host || url.username || url.password || url.search || url.hash) return undefined;
  // The checks need the decoded path: in 'cache/..%2fdatabases/a' the '..' is a part of its own
  // only once %2f has become a slash.
  const path = decodePath(url.pathname);
  const isUnsafe =
    path.split('/').some((part) => part === '.' || part === '..') ||
    Array.from(path).some((character) => character < ' ' || character === '\\');
  // The address is returned in its encoded form; the decoded path serves only for the checks.
  return OWN_FILE.test(path) && !isUnsafe ? url.href : undefined;
}

export function legacyMediaState(
  localUri: string | undefined,
  thumbnailUri: string | undefined,
  reason: string | undefined,
): LegacyMediaState {
  // A local file goes before a thumbnail, and an empty address counts as none. The reason is
  // passed on whatever the status.
  const status = localUri ? 'available' : thumbnailUri ? 'thumbnail-only' : 'unavailable';
  return { status, reason: REASONS.get(reason) };
}

export function isGeneratedLegacyMediaUri(address: string | undefined): boolean {
  // An address that is missing or can't be parsed gives an empty path, which the pattern doesn't
  // match.
  return GENERATED_FILE.test(parseAddress(address)?.pathname ?? '');
}

function parseAddress(value: unknown): URL | null {
  // The length is checked before parsing, so an oversized text is never handed to the parser.
  return typeof value === 'string' && value.length <= MAX_ADDRESS ? parseUrl(value) : null;
}

/** Empty for a path whose escapes are broken. */
function decodePath(path: string): string {
  // decodeURIComponent throws on escapes that aren't valid UTF-8, such as %ff.
  try {
    return decodeURIComponent(path);
  } catch {
    // The empty path fails OWN_FILE, so an address that can't be decoded is refused without an
    // error reaching the caller.
    return '';
  }
}

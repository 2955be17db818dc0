const MAX_LENGTH = 120;
/** A phone's file names have 255 bytes: these, "media-", and an extension with its dot. */
const MAX_STEM_BYTES = 238;
const FALLBACK = 'attachment';
const EXTENSION = /\.[a-z\d]{1,10}$/i;

const EXTENSION_BY_TYPE: ReadonlyMap<string, string> = new Map([
  ['video/mp4', 'mp4'],
  ['video/quicktime', 'mov'],
  ['video/webm', 'webm'],
  ['audio/aac', 'aac'],
  ['audio/mpeg', 'mp3'],
  ['audio/amr', 'amr'],
  ['image/jpeg', 'jpg'],
  ['image/png', 'png'],
  ['application/pdf', 'pdf'],
]);

/** A name that can't lead out of its folder, for a download that calls itself anything. */
export function mediaFileName(name: string | undefined, url: string, type: string): string {
  const wanted = name || new URL(url).pathname.split('/').at(-1) || FALLBACK;
  const clean = wanted.replace(/[^\p{L}\p{N} ._()-]/gu, '_').replace(/^\.+/, '');
  const base = cutText(clean, MAX_LENGTH, (character) => character.length) || FALLBACK;
  const extension = EXTENSION.exec(base)?.[0];
  const stem = extension ? base.slice(0, -extension.length) : base;
  const ending = extension ?? `.${EXTENSION_BY_TYPE.get(type) ?? 'bin'}`;
  return `media-${cutText(stem, MAX_STEM_BYTES, countBytes)}${ending}`;
}

/** As many whole characters from the start as the measure allows. */
function cutText(text: string, limit: number, measure: (character: string) => number): string {
  let kept = '';
  let size = 0;
  for (const character of text) {
    size += measure(character);
    if (size > limit) break;
    kept += character;
  }
  return kept;
}

/** In UTF-8. */
function countBytes(character: string): number {
  const code = character.codePointAt(0) ?? 0;
  return code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
}

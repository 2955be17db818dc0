/** What a favourite's file is, as far as its address and its name tell. */
interface NativeImFavoriteAttachmentDetails {
  readonly kind: 'image' | 'video' | 'file';
  /** In lower case, without the dot. */
  readonly extension: string;
  readonly mimeType: string;
  readonly name: string;
}

const OFFICE = 'application/vnd.openxmlformats-officedocument.';

const TYPES = {
  image: new Map([
    ['gif', 'image/gif'],
    ['heic', 'image/heic'],
    ['jpeg', 'image/jpeg'],
    ['jpg', 'image/jpeg'],
    ['png', 'image/png'],
    ['webp', 'image/webp'],
  ]),
  video: new Map([
    ['m4v', 'video/x-m4v'],
    ['mov', 'video/quicktime'],
    ['mp4', 'video/mp4'],
    ['webm', 'video/webm'],
  ]),
  file: new Map([
    ['csv', 'text/csv'],
    ['doc', 'application/msword'],
    ['docx', `${OFFICE}wordprocessingml.document`],
    ['json', 'application/json'],
    ['pdf', 'application/pdf'],
    ['ppt', 'application/vnd.ms-powerpoint'],
    ['pptx', `${OFFICE}presentationml.presentation`],
    ['txt', 'text/plain'],
    ['xls', 'application/vnd.ms-excel'],
    ['xlsx', `${OFFICE}spreadsheetml.sheet`],
    ['zip', 'application/zip'],
  ]),
};

export function nativeImFavoriteAttachmentDetails(
  url: string,
  content: string,
  fallbackName: string,
): NativeImFavoriteAttachmentDetails {
  const urlName = fileNameFromUrl(url);
  const contentName = safeFileName(content);
  const urlExtension = fileExtension(urlName);
  const extension = urlExtension || fileExtension(contentName);
  // A name from the address counts only if it has an extension, as a last path segment like `1`
  // tells the user nothing.
  const name = (urlExtension && urlName) || contentName || fallbackName;
  for (const kind of ['image', 'video'] as const) {
    const mimeType = TYPES[kind].get(extension);
    if (mimeType) return { kind, extension, mimeType, name };
  }
  const mimeType = TYPES.file.get(extension) ?? 'application/octet-stream';
  // An ending that no table knows is kept, with the general MIME type; `bin` stands in only where
  // there is none.
  return { kind: 'file', extension: extension || 'bin', mimeType, name };
}

/** In lower case; empty for a name without one that a file may end in. */
export function fileExtension(name: string): string {
  // Accepts one to ten Latin letters or digits after the last dot, so `план.план` has no
  // extension.
  return /\.([a-z\d]{1,10})$/i.exec(name.trim())?.[1]?.toLowerCase() ?? '';
}

function fileNameFromUrl(url: string): string {
  // A relative address can't be parsed, so its query and fragment are cut off by hand:
  // `a/100%.png#x` leaves `a/100%.png`.
  const path = URL.canParse(url) ? new URL(url).pathname : url.split(/[?#]/, 1)[0];
  return safeFileName(path?.split('/').at(-1) ?? '');
}

function safeFileName(text: string): string {
  const name = text.trim();
  // Decoding throws on a stray percent sign, as in `100%.png`; such a name is kept as it was
  // written.
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

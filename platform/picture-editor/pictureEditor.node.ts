/*
 * Imitates the picture editor with sizes alone: no pixel is drawn. `draw` works out the size after
 * the change, and `save` puts zero bytes into the shared `fileContents` under a new address. The
 * exported lists grow with each draw and save, so a test can inspect them.
 */
import { fileContents } from '@/platform/files/files.node';
import type { Picture, PictureChange, PictureEditor } from './types';

interface DrawnPicture extends Picture {
  isReleased: boolean;
}

/** Pictures that a test has made drawable, by their address. */
export const knownPictures = new Map<string, { width: number; height: number }>();
export const drawnPictures: DrawnPicture[] = [];
export const savedPictures: string[] = [];

let encodedBytes = (_width: number, _quality: number): number => 1000;

/** Decides how many bytes a saved picture has. */
export function setEncodedBytes(count: typeof encodedBytes): void {
  encodedBytes = count;
}

export const pictureEditor: PictureEditor = {
  draw: async (source, change = {}) => {
    // An address must have been put into `knownPictures` first, while a picture brings its own
    // size.
    const size = typeof source === 'string' ? knownPictures.get(source) : source;
    if (!size) throw new Error('PICTURE_NOT_READABLE');
    // A crop's size replaces the turned one. Without a crop, 4000 × 3000 rotated by 90 is 3000 ×
    // 4000, and a resize to width 1500 then gives height 2000.
    const { width, height } = resized(change.crop ?? turned(size, change.rotate), change.resize);
    const picture: DrawnPicture = {
      width,
      height,
      isReleased: false,
      save: async (format, quality = 1) => {
        // Numbered before the push, so the first file is saved-1.
        const uri = `file:///saved-${savedPictures.length + 1}.${format}`;
        savedPictures.push(uri);
        const bytes = new Uint8Array(encodedBytes(width, quality));
        fileContents.set(uri, bytes);
        return { uri, base64: Buffer.from(bytes).toString('base64') };
      },
      release: () => {
        picture.isReleased = true;
      },
    };
    drawnPictures.push(picture);
    return picture;
  },
};

function turned(size: { width: number; height: number }, degrees = 0) {
  // 90 and 270 leave a remainder and swap the sides; 0 and 180 don't.
  return degrees % 180 ? { width: size.height, height: size.width } : size;
}

function resized(size: { width: number; height: number }, to: PictureChange['resize']) {
  const { width, height } = to ?? size;
  return {
    width: width ?? Math.round((size.width * (height ?? 0)) / size.height),
    height: height ?? Math.round((size.height * (width ?? 0)) / size.width),
  };
}

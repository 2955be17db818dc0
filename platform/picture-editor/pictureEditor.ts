/*
 * Draws pictures with Expo's image manipulator. `draw` queues the changes on a context, renders
 * them and wraps the result in a `DrawnPicture`, which can be saved, drawn from again and finally
 * released.
 */
import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import type { Picture, PictureEditor } from './types';

const FORMATS = { jpeg: SaveFormat.JPEG, png: SaveFormat.PNG };

class DrawnPicture implements Picture {
  constructor(readonly image: ImageRef) {}

  get width(): number {
    return this.image.width;
  }

  get height(): number {
    return this.image.height;
  }

  async save(format: keyof typeof FORMATS, quality?: number) {
    const options = { format: FORMATS[format], compress: quality, base64: true };
    // The bytes come back only because `base64` is requested; without them the result is an empty
    // string.
    const { uri, base64 = '' } = await this.image.saveAsync(options);
    return { uri, base64 };
  }

  release(): void {
    // In a browser the picture also stands behind an address, which outlives it.
    const { uri } = this.image as { uri?: string };
    // The address is read and revoked while the image is still held, before its release.
    if (uri?.startsWith('blob:')) URL.revokeObjectURL(uri);
    this.image.release();
  }
}

/** The same on the phone and in the browser. */
export const pictureEditor: PictureEditor = {
  // Only pictures made by this editor are unwrapped; anything else is passed on as an address.
  // Rotation comes first, so a crop's origin counts in the turned picture.
  draw: async (source, change = {}) => {
    const context = ImageManipulator.manipulate(
      source instanceof DrawnPicture ? source.image : (source as string),
    );
    try {
      if (change.rotate) context.rotate(change.rotate);
      if (change.crop) context.crop(change.crop);
      if (change.resize) context.resize(change.resize);
      return new DrawnPicture(await context.renderAsync());
    } finally {
      // Runs after the awaited render, and also when a step throws, so no context is left behind.
      context.release();
    }
  },
};

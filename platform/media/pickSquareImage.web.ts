/*
 * Draws the picked picture, cuts the middle square out of it and saves that as a JPEG. Each
 * drawing is released even when the step that uses it rejects.
 */
import { pictureEditor } from '../picture-editor/pictureEditor';
import { pickImage } from './pickImage';
import type { SquareImage } from './types';

/** No browser lets the user cut a picture: the middle is what most would keep. */
export async function pickSquareImage(): Promise<SquareImage | null> {
  const picked = await pickImage();
  if (!picked) return null;
  const whole = await pictureEditor.draw(picked.uri);
  const side = Math.min(whole.width, whole.height);
  // A picture of 1001 by 600 has a side of 600 and starts at 200, as 200.5 is rounded down to a
  // whole pixel.
  const originX = Math.floor((whole.width - side) / 2);
  const originY = Math.floor((whole.height - side) / 2);
  const crop = { originX, originY, width: side, height: side };
  const square = await pictureEditor.draw(whole, { crop }).finally(() => whole.release());
  try {
    const { uri } = await square.save('jpeg', 0.86);
    return { uri, width: square.width, height: square.height };
  } finally {
    square.release();
  }
}

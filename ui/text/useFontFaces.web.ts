import { Asset } from 'expo-asset';
import { useEffect, useState } from 'react';
import { getFontFaceWeight } from './fontFaces';
import { FONT_FILES } from './fontFiles';

type Result = [areLoaded: boolean, error: Error | null];

// Loads beside the first drawing, not after it: the start imports this module for that.
const loading = loadFontFaces().then(
  (): Result => [true, null],
  (error: Error): Result => [false, error],
);

/** Tells when the app's fonts are there, or that one of them is not going to be. */
export function useFontFaces(): Result {
  const [result, setResult] = useState<Result>([false, null]);
  useEffect(() => {
    void loading.then(setResult);
  }, []);
  return result;
}

async function loadFontFaces(): Promise<void> {
  const faces = Object.entries(FONT_FILES).map(([family, file]) => {
    const source = `url(${JSON.stringify(Asset.fromModule(file).uri)})`;
    // A face that doesn't tell its weight is drawn bolder than it is.
    return new FontFace(family, source, { weight: getFontFaceWeight(family) });
  });
  for (const face of faces) document.fonts.add(face);
  await Promise.all(faces.map((face) => face.load()));
}

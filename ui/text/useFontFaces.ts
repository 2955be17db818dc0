/** Android carries the faces in the app itself: `app.config.js` names them, each with its weight. */
export function useFontFaces(): [areLoaded: boolean, error: Error | null] {
  return [true, null];
}

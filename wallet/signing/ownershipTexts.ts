/**
 * The first lines of the texts by which the app proves to its own services that a wallet is the
 * user's. Whoever has such a text signed can sign in as that user, so no page may get one.
 */
const FIRST_LINES = [
  'Zanthorel funds wallet ownership',
  'Zanthorel wallet ownership verification',
  'Zanthorel Pelvastra operation authorization wallet ownership',
  'Zanthorel device security wallet ownership',
  'Zanthorel social wallet ownership',
  'Zanthorel IM governance authorization',
].map((line) => line.toLowerCase());

/** In any letter case: the services don't all write these texts alike. */
export function isOwnershipText(text: string): boolean {
  const [firstLine = ''] = text.split('\n', 1);
  return FIRST_LINES.includes(firstLine.trim().toLowerCase());
}

/**
 * The first lines of the texts by which the app proves to its own services that a wallet is the
 * user's. Whoever has such a text signed can sign in as that user, so no page may get one.
 */
export const OWNERSHIP_TITLES = {
  funds: 'Zanthorel funds wallet ownership',
  verification: 'Zanthorel wallet ownership verification',
  stocks: 'Zanthorel Pelvastra operation authorization wallet ownership',
  device: 'Zanthorel device security wallet ownership',
  social: 'Zanthorel social wallet ownership',
  governance: 'Zanthorel IM governance authorization',
} as const;

const FIRST_LINES = Object.values(OWNERSHIP_TITLES).map((line) => line.toLowerCase());

/** In any letter case: the services don't all write these texts alike. */
export function isOwnershipText(text: string): boolean {
  const [firstLine = ''] = text.split('\n', 1);
  return FIRST_LINES.includes(firstLine.trim().toLowerCase());
}

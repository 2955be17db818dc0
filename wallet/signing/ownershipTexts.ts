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

export type ShopItem = {
  readonly id: string;
  readonly kind: 'avatar' | 'frame' | 'card' | 'bubble' | 'cover';
  readonly assetKey: string;
  readonly scene: string;
  points: string;
  /** Rises with the price: a phone buys at the one that it has shown. */
  version: string;
  available: boolean;
};

const ITEMS = [
  ['moon', 'frame', '300'],
  ['aurora', 'frame', '500'],
  ['island', 'frame', '800'],
  ['dusk', 'card', '400'],
  ['cream', 'bubble', '200'],
  ['letter', 'cover', '250'],
  ['cloud', 'avatar', '600'],
] as const;

export const createCatalog = (): ShopItem[] =>
  ITEMS.map(([id, kind, points]) => ({
    id,
    kind,
    assetKey: `shop.${kind}.${id}.v1`,
    scene: kind,
    points,
    version: '1',
    available: true,
  }));

import type { ShopItemKind, ShopProductId } from '@/im/model/money/shopRules';

interface ShopPictures {
  readonly preview: number;
  /** Of frames: laid over an avatar. */
  readonly overlay?: number;
}

const moon: number = require('@/assets/social-shop/frame-moon.png');
const aurora: number = require('@/assets/social-shop/frame-aurora.png');
const island: number = require('@/assets/social-shop/frame-island.png');
const letter: number = require('@/assets/social-shop/packet-letter.jpg');
const cloud: number = require('@/assets/social-shop/avatar-cloud.jpg');

/** The pictures of what the shop sells. */
export const socialShopAssets: Readonly<Record<ShopProductId, ShopPictures>> = {
  moon: { preview: moon, overlay: moon },
  aurora: { preview: aurora, overlay: aurora },
  island: { preview: island, overlay: island },
  dusk: { preview: require('@/assets/social-shop/card-dusk.jpg') },
  cream: { preview: require('@/assets/social-shop/bubble-cream.png') },
  letter: { preview: letter },
  cloud: { preview: cloud },
};

const WORN = new Map([
  ['shop.frame.moon.v1', moon],
  ['shop.frame.aurora.v1', aurora],
  ['shop.frame.island.v1', island],
  ['shop.avatar.cloud.v1', cloud],
  ['shop.cover.letter.v1', letter],
]);

/** The picture of an item that somebody wears; none for a key that this release doesn't know. */
export function wornShopPicture(kind: ShopItemKind, key = ''): number | undefined {
  return key.startsWith(`shop.${kind}.`) ? WORN.get(key) : undefined;
}

/** The avatar's share of the frame that it stands in. */
export const socialShopFrameAvatarRatio = 0.72;

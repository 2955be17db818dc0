import type { ImageSource } from 'expo-image';

interface ShopPictures {
  readonly preview: ImageSource;
  /** Of frames: laid over an avatar. */
  readonly overlay?: ImageSource;
}

/** The pictures of the shop's items by name: none while there is no shop. */
export const socialShopAssets: Readonly<Record<string, ShopPictures | undefined>> = {};

/** The avatar's share of the frame that it stands in. */
export const socialShopFrameAvatarRatio = 0.72;

/*
 * Puts a whole avatar together in layers: the tile, then at most one frame around it, then the
 * live frame when on air, and the presence dot on top. FramedTile picks the frame and tells
 * AvatarTile how much room is left, while the outer box keeps the requested size whichever layers
 * are drawn.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { PLAIN_APPEARANCE, type ShopAppearance } from '@/im/model/money/shopRecords';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { getImAvatarRadius } from '../getImAvatarRadius';
import { ImLiveAvatarFrame } from '../ImLiveAvatarFrame';
import { socialShopFrameAvatarRatio, wornShopPicture } from '../socialShopAssets';
import { AvatarTile } from './AvatarTile';
import { avatarFrameColors } from './avatarFrameColors';
import type { AvatarSubject } from './avatarSubject';
import { PresenceDot } from './PresenceDot';

export interface ImAvatarLook extends AvatarSubject {
  size?: number;
  borderRadius?: number;
  /** The frame that the user has earned and chosen. */
  frameKey?: string;
  /** On air now. */
  isLive?: boolean;
  /** Draws a dot; left out where nobody knows. */
  online?: boolean;
}

/**
 * Adds what the shop contributes; without an appearance the plain one is used.
 */
interface ImAvatarViewContentProps extends ImAvatarLook {
  appearance?: ShopAppearance;
  shopAppearanceEnabled?: boolean;
}

/**
 * The earned frame is the gradient showing through this much padding on each side.
 */
const FRAME_WIDTH = 2;

export function ImAvatarViewContent(props: ImAvatarViewContentProps) {
  const { size = 44, borderRadius = getImAvatarRadius(size), isLive = false, online } = props;
  // Size and radius come after the spread, so that the defaults worked out above replace values
  // that were left out.
  const avatar = <FramedTile {...props} size={size} borderRadius={borderRadius} />;
  return (
    <View style={{ width: size, height: size }}>
      {isLive ? (
        <ImLiveAvatarFrame name={props.name} size={size} borderRadius={borderRadius}>
          {avatar}
        </ImLiveAvatarFrame>
      ) : (
        avatar
      )}
      {online === undefined ? null : <PresenceDot online={online} avatarSize={size} />}
    </View>
  );
}

interface FramedTileProps extends ImAvatarViewContentProps {
  size: number;
  borderRadius: number;
}

/** A frame of the shop goes before one that was earned. */
function FramedTile(props: FramedTileProps) {
  const { size, borderRadius, appearance = PLAIN_APPEARANCE, shopAppearanceEnabled } = props;
  const brand = useBrandTokens();
  const overlay = wornShopPicture('frame', appearance.frame);
  // Without shopAppearanceEnabled an earned frame isn't drawn, even where a key is given.
  const frameKey = shopAppearanceEnabled ? props.frameKey : undefined;
  // Only width and radius differ between the three ways of framing; size stays that of the whole
  // avatar, so letters keep their scale.
  const tile = (width: number, radius: number) => (
    <AvatarTile
      uri={props.uri}
      name={props.name}
      fallbackAddress={props.fallbackAddress}
      kind={props.kind}
      tone={props.tone}
      shopAvatar={appearance.avatar}
      size={size}
      width={width}
      borderRadius={radius}
    />
  );
  // The tile shrinks by the overlay's ratio and becomes a circle, whatever radius was asked for.
  // The overlay comes after it, at full size, so it lies over the picture's edge.
  if (overlay) {
    const width = size * socialShopFrameAvatarRatio;
    return (
      <View style={[styles.frame, { width: size, height: size }]}>
        {tile(width, width / 2)}
        <Image source={overlay} contentFit="contain" style={StyleSheet.absoluteFill} />
      </View>
    );
  }
  // With size 44 and radius 11, the tile inside is 40 wide with a radius of 9, which keeps the two
  // curves parallel.
  if (frameKey) {
    return (
      <LinearGradient
        colors={avatarFrameColors(frameKey, brand)}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={{ width: size, height: size, borderRadius, padding: FRAME_WIDTH }}
      >
        {tile(size - 2 * FRAME_WIDTH, borderRadius - FRAME_WIDTH)}
      </LinearGradient>
    );
  }
  return tile(size, borderRadius);
}

/**
 * Centres the smaller tile under an overlay that fills the box.
 */
const styles = StyleSheet.create({ frame: { alignItems: 'center', justifyContent: 'center' } });

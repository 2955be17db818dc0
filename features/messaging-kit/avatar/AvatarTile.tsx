/*
 * Draws the square inside an avatar and decides what fills it. A worn shop picture wins over the
 * subject's own, which comes through the image cache; without either, a user gets the drawn
 * default and a group gets its address ends or initial. A picture that fails to load is reported
 * to the cache under its cached uri.
 */
import { StyleSheet, View } from 'react-native';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { markImageUriFailed } from '@/ui/icons/cachedImages';
import { useCachedImage } from '@/ui/icons/useCachedImage';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { wornShopPicture } from '../socialShopAssets';
import { AvatarPicture } from './AvatarPicture';
import { avatarAddressLines } from './avatarNames';
import type { AvatarSubject } from './avatarSubject';
import { DefaultUserPicture } from './DefaultUserPicture';
import { GroupNameTile } from './GroupNameTile';

interface AvatarTileProps extends AvatarSubject {
  /**
   * The side of the square, since it serves as the height too; within a frame it is smaller than
   * size.
   */
  width: number;
  /**
   * May arrive below zero, because a frame takes its own width off the radius; it is held at 0
   * when drawn.
   */
  borderRadius: number;
  /** Of the whole avatar: letters don't shrink within a frame. */
  size: number;
  /** The picture that somebody wears instead of their own. */
  shopAvatar?: string;
}

/** The picture itself, or what stands in for it. */
export function AvatarTile(props: AvatarTileProps) {
  const { uri, name, kind = 'user', tone = 'neutral', size, width, shopAvatar } = props;
  const { accentHighlight, cancelSurface, sheetBorder } = useBrandTokens();
  const isDark = useThemeTokenMode() === 'dark';
  const picture = useCachedImage(uri);
  // The address is only what the image loads from; the picture's key and the failure mark use
  // picture.uri, so both name the same cache entry.
  const address = useLoadableAddress(picture?.uri);
  const worn = wornShopPicture('avatar', shopAvatar);
  const hasPicture = worn !== undefined || picture !== undefined;
  // Worked out only for a group with no picture. The fallback address is tried before the name,
  // and the result also switches on the hairline border.
  const addressLines =
    kind === 'group' && !hasPicture ? avatarAddressLines(props.fallbackAddress, name) : undefined;
  return (
    <View
      style={{
        width,
        height: width,
        borderRadius: Math.max(0, props.borderRadius),
        overflow: 'hidden',
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor:
          tone === 'brand' ? rgbaFromHex(accentHighlight, isDark ? 0.18 : 0.1) : cancelSurface,
        borderWidth: addressLines ? StyleSheet.hairlineWidth : 0,
        borderColor: sheetBorder,
      }}
    >
      {worn ? (
        <AvatarPicture source={worn} pictureKey={shopAvatar ?? ''} />
      ) : picture ? (
        <AvatarPicture
          source={{ ...picture, uri: address }}
          pictureKey={picture.uri}
          onError={() => markImageUriFailed(picture.uri)}
        >
          {kind === 'user' ? <DefaultUserPicture /> : null}
        </AvatarPicture>
      ) : kind === 'user' ? (
        <DefaultUserPicture />
      ) : (
        <GroupNameTile
          name={name}
          addressLines={addressLines}
          size={size}
          isBrand={tone === 'brand'}
        />
      )}
    </View>
  );
}

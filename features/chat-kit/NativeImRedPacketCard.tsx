/*
 * Draws a red packet as a card: an optional shop picture behind everything, then the mark with the
 * sender's words, then a footer with the general title. It holds no state and takes no presses, so
 * the two props and the language settle all that is seen.
 */
import '@/ui/i18n/messages/messageCards';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { RedPacketMark } from '../messaging-kit/RedPacketMark';
import { redPacketTheme } from '../messaging-kit/redPacketTheme';
import { wornShopPicture } from '../messaging-kit/socialShopAssets';

interface NativeImRedPacketCardProps {
  blessing?: string;
  /** The cover of the shop that the sender uses. */
  coverKey?: string;
}

/**
 * An empty blessing counts as a missing one, because `||` and not `??` picks the standard words.
 */
export function NativeImRedPacketCard({ blessing, coverKey }: NativeImRedPacketCardProps) {
  const t = useT();
  const { red, onRed, gold } = redPacketTheme;
  // Without a picture for the key, the card simply stays plain red.
  const cover = wornShopPicture('cover', coverKey);
  return (
    <View
      className="w-[240px] max-w-full overflow-hidden rounded-[14px]"
      style={{ backgroundColor: red }}
    >
      {cover ? <Image source={cover} contentFit="cover" style={styles.cover} /> : null}
      <View className="flex-row items-center gap-[12px] p-[12px]">
        <RedPacketMark size={44} />
        <Text bold numberOfLines={2} className="min-w-0 flex-1" style={{ color: onRed }}>
          {blessing || t('social.redPacketOpen')}
        </Text>
      </View>
      <View className="px-[12px] py-[6px]" style={[styles.footer, { borderTopColor: gold }]}>
        <Text size="xs" style={{ color: onRed }}>
          {t('social.redPacketTitle')}
        </Text>
      </View>
    </View>
  );
}

/**
 * The cover lies outside the layout and so doesn't change the card's height. It comes first among
 * the children, so words and mark are painted over it, and at an opacity of 0.28 the red still
 * shows through.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, opacity: 0.28 },
  footer: { borderTopWidth: StyleSheet.hairlineWidth },
});

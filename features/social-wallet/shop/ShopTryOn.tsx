import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import type { ShopProduct } from '@/im/model/money/shopRecords';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { socialShopAssets, socialShopFrameAvatarRatio } from '../../messaging-kit/socialShopAssets';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { shopTexts } from './shopStyles';

const STAGE = 180;
const FOOT_AVATAR = 56;

/** How a product looks on somebody. */
export function ShopTryOn({ product }: { product: Pick<ShopProduct, 'id' | 'kind'> }) {
  switch (product.kind) {
    case 'card':
      return <SampleCard />;
    case 'cover':
      return <SamplePacket />;
    case 'bubble':
      return <SampleMessage />;
    default:
      return <SampleAvatar product={product} />;
  }
}

function SampleAvatar({ product }: { product: Pick<ShopProduct, 'id' | 'kind'> }) {
  const isFramed = product.kind === 'frame';
  const width = isFramed ? STAGE * socialShopFrameAvatarRatio : STAGE;
  const { overlay } = socialShopAssets[product.id];
  return (
    <View style={styles.centred}>
      <View style={styles.stage}>
        <Image
          source={socialShopAssets.cloud.preview}
          style={{ width, height: width, borderRadius: isFramed ? width / 2 : width / 4 }}
        />
        {isFramed && overlay ? (
          <Image source={overlay} contentFit="contain" style={StyleSheet.absoluteFill} />
        ) : null}
      </View>
      <SampleIdentity />
    </View>
  );
}

function SampleIdentity() {
  const t = useT();
  return (
    <View style={styles.identity}>
      <Text bold style={shopTexts.text}>
        {t('socialShop.previewName')}
      </Text>
      <Text style={shopTexts.small}>{`P00000000 · ${t('socialShop.example')}`}</Text>
    </View>
  );
}

function SampleCard() {
  return (
    <View style={styles.card}>
      <Image
        source={socialShopAssets.dusk.preview}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, styles.shade]} />
      <View style={styles.foot}>
        <Image source={socialShopAssets.cloud.preview} style={styles.footAvatar} />
        <SampleIdentity />
      </View>
    </View>
  );
}

function SamplePacket() {
  const t = useT();
  return (
    <View style={styles.packet}>
      <Image
        source={socialShopAssets.letter.preview}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, styles.veil]} />
      <Text bold style={LINE}>
        {t('socialShop.sampleBlessing')}
      </Text>
      <Text style={AMOUNT}>12.00</Text>
      <Text style={LINE}>TEST-USDT</Text>
      <Text style={LINE}>{t('socialShop.samplePacketState')}</Text>
      <Text style={shopTexts.small}>{t('socialShop.example')}</Text>
    </View>
  );
}

function SampleMessage() {
  const t = useT();
  return (
    <View style={styles.message}>
      <Text style={shopTexts.small}>{t('socialShop.example')}</Text>
      <View style={styles.bubble}>
        <Text style={shopTexts.ink}>{t('socialShop.sampleMessage')}</Text>
        <Text style={SENT}>12:30 · ✓✓</Text>
      </View>
    </View>
  );
}

const { primary, gold, cream, ink } = socialShopTheme;
const LINE = { fontSize: 16, lineHeight: 24, textAlign: 'center', color: primary } as const;
const AMOUNT = { fontSize: 40, lineHeight: 48, fontWeight: '600', color: gold } as const;
const SENT = { fontSize: 12, lineHeight: 18, textAlign: 'right', color: ink } as const;
const styles = StyleSheet.create({
  centred: { alignItems: 'center', gap: 12 },
  stage: { width: STAGE, height: STAGE, alignItems: 'center', justifyContent: 'center' },
  identity: { flexShrink: 1 },
  card: { minHeight: 200, overflow: 'hidden', borderRadius: 16, justifyContent: 'flex-end' },
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  footAvatar: { width: FOOT_AVATAR, height: FOOT_AVATAR, borderRadius: FOOT_AVATAR / 4 },
  packet: {
    minHeight: 280,
    overflow: 'hidden',
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 16,
  },
  veil: { backgroundColor: 'rgba(72, 16, 14, 0.72)' },
  message: { gap: 8, alignItems: 'flex-start' },
  bubble: { maxWidth: '100%', padding: 12, borderRadius: 14, backgroundColor: cream },
});

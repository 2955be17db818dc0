import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useLoadedImCapabilities } from '@/im/session/money/loadedCapabilities';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { isShopSectionOpen, SHOP_SECTIONS, type ShopSectionName } from './shopSections';
import { shopStyles, shopTexts } from './shopStyles';

/** The ways to other sections, as far as they are open to the user. */
export function ShopLinks({ sections }: { sections: readonly ShopSectionName[] }) {
  const t = useT();
  const capabilities = useLoadedImCapabilities();
  return (
    <View style={shopStyles.links}>
      {sections
        .filter((section) => isShopSectionOpen(section, capabilities))
        .map((section) => (
          <ShopLink
            key={section}
            text={t(SHOP_SECTIONS[section].titleKey)}
            onPress={() => router.push(SHOP_SECTIONS[section].href)}
          />
        ))}
    </View>
  );
}

export function ShopLink({ text, onPress }: { text: string; onPress: () => void }) {
  return (
    <Pressable className="active:opacity-70" style={styles.link} onPress={onPress}>
      <Text style={[shopTexts.text, styles.text]}>{text}</Text>
      <Text aria-hidden style={CHEVRON}>
        ›
      </Text>
    </Pressable>
  );
}

const CHEVRON = { fontSize: 22, lineHeight: 26, color: socialShopTheme.secondary };
const styles = StyleSheet.create({
  link: {
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  text: { flex: 1 },
});

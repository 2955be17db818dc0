/*
 * Draws the top of the translation settings in two forms, chosen by `side`. Without a side it
 * shows an icon, the general title and a hint; with one it shows a back button and that side's
 * title. The close button is there in both. The parent owns `side` and learns the header's size
 * through `onLayout`.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import Languages from 'lucide-react-native/icons/languages';
import X from 'lucide-react-native/icons/x';
import { View, type ViewProps } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { LanguageSide } from './LanguagePair';

interface SettingsHeaderProps {
  /** Whose languages are listed. */
  side: LanguageSide | null;
  onBack: () => void;
  onClose: () => void;
  /**
   * The hint is missing while a language list is open, so the height can change with `side`. The
   * settings subtract the reported height from the room left for their body.
   */
  onLayout: ViewProps['onLayout'];
}

/**
 * `as const` keeps the values as literal message keys instead of plain strings. The map is read
 * only when `side` is set.
 */
const TITLES = {
  source: 'messageTranslation.source',
  target: 'messageTranslation.target',
} as const;

export function SettingsHeader({ side, onBack, onClose, onLayout }: SettingsHeaderProps) {
  const t = useT();
  const { actionSurface, primaryBorder } = useBrandTokens();
  return (
    <View className="flex-row items-center gap-[12px] px-[16px] pb-[12px]" onLayout={onLayout}>
      {side ? (
        <HeaderButton icon={ArrowLeft} label={t('common.back')} onPress={onBack} />
      ) : (
        <View
          className="h-[42px] w-[42px] items-center justify-center rounded-[13px]"
          style={{ backgroundColor: actionSurface }}
        >
          <Icon as={Languages} size={20} color={primaryBorder} />
        </View>
      )}
      <View className="min-w-0 flex-1">
        <Text bold accessibilityRole="header">
          {t(side ? TITLES[side] : 'messageTranslation.settings')}
        </Text>
        {side ? null : (
          <Text size="sm" className="text-fg-muted">
            {t('messageTranslation.settingsHint')}
          </Text>
        )}
      </View>
      <HeaderButton icon={X} label={t('common.close')} onPress={onClose} />
    </View>
  );
}

interface HeaderButtonProps {
  icon: IconGlyph;
  label: string;
  onPress: () => void;
}

/**
 * The box has the smallest allowed touch size though its icon is only 20. As no text is drawn,
 * `label` is what names the button to a screen reader.
 */
function HeaderButton({ icon, label, onPress }: HeaderButtonProps) {
  const { secondary } = useTextTokens();
  return (
    <Pressable
      accessibilityLabel={label}
      className="items-center justify-center rounded-full active:opacity-70"
      style={{ width: MIN_TOUCH_TARGET_SIZE, height: MIN_TOUCH_TARGET_SIZE }}
      onPress={onPress}
    >
      <Icon as={icon} size={20} color={secondary} />
    </Pressable>
  );
}

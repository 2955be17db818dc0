/*
 * Wraps the shared bottom sheet in the card colours and gives it a header with an icon, a title
 * and a close button. UCardSheet sets the tokens, Sheet reads them and lays out the content, and
 * Header draws the top row. Opening and closing stay with the caller, whose remaining props pass
 * straight to BottomSheet.
 */
import X from 'lucide-react-native/icons/x';
import type { ComponentProps } from 'react';
import { useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardTokens } from './UCardTheme';

/**
 * showHandle is left out because Sheet fixes it to false.
 */
interface UCardSheetProps extends Omit<ComponentProps<typeof BottomSheet>, 'showHandle'> {
  title: string;
  subtitle?: string;
  icon?: IconGlyph;
}

/** A bottom sheet in the colours of the cards. */
export function UCardSheet(props: UCardSheetProps) {
  return (
    <UCardTokens>
      <Sheet {...props} />
    </UCardTokens>
  );
}

/**
 * Must be a component of its own: useBrandTokens sees the card palette only below UCardTokens, not
 * in UCardSheet itself.
 */
function Sheet({ title, subtitle, icon, children, contentStyle, ...sheet }: UCardSheetProps) {
  const brand = useBrandTokens();
  // The caller's contentStyle comes last and can override these defaults. Horizontal padding is 0
  // because the header and the body each bring their own 20 px.
  return (
    <BottomSheet
      {...sheet}
      showHandle={false}
      contentStyle={[
        {
          backgroundColor: brand.actionSurface,
          borderColor: brand.sheetBorder,
          borderTopLeftRadius: 28,
          borderTopRightRadius: 28,
          paddingHorizontal: 0,
        },
        contentStyle,
      ]}
    >
      <SheetHeader noBorder showCloseButton={false} className="px-[20px] pt-[20px] pb-[12px]">
        <Header title={title} icon={icon} onClose={sheet.onClose} />
      </SheetHeader>
      <Box className="gap-[16px] px-[20px] pt-[4px] pb-[20px]">
        {subtitle ? (
          <Text className="text-[14px] leading-[21px] text-fg-secondary">{subtitle}</Text>
        ) : null}
        {children}
      </Box>
    </BottomSheet>
  );
}

function Header({ title, icon, onClose }: Pick<UCardSheetProps, 'title' | 'icon' | 'onClose'>) {
  const t = useT();
  const brand = useBrandTokens();
  // The close button takes presses on 44 px but shows a 32 px circle, which leaves (44 - 32) / 2 =
  // 6 px on each side. The margin of -6 px takes that back, so the circle lines up with the
  // content's right edge.
  return (
    <Box className="w-full flex-row items-center gap-[12px]">
      {icon ? (
        <Box
          className="h-[36px] w-[36px] items-center justify-center rounded-[12px]"
          style={{ backgroundColor: brand.optionRecommendedSurface }}
        >
          <Icon as={icon} size={19} className="text-brand-accent" />
        </Box>
      ) : null}
      <Text
        accessibilityRole="header"
        className="min-w-0 flex-1 text-[20px] font-semibold leading-[27px] text-fg-primary"
      >
        {title}
      </Text>
      <Pressable
        accessibilityLabel={t('common.close')}
        onPress={onClose}
        className="-mr-[6px] h-[44px] w-[44px] items-center justify-center active:opacity-70"
      >
        <Box className="h-[32px] w-[32px] items-center justify-center rounded-full bg-brand-cancel-surface">
          <Icon as={X} size="sm" className="text-fg-secondary" />
        </Box>
      </Pressable>
    </Box>
  );
}

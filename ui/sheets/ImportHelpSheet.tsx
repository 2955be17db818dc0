import CircleAlert from 'lucide-react-native/icons/circle-alert';
import X from 'lucide-react-native/icons/x';
import { useT } from '../i18n/t';
import { SheetHeader } from '../sheet/SheetHeader';
import { Text } from '../text/Text';
import { useBrandTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';
import { IMPORT_HELP, type ImportHelpMode } from './importHelp';
import { OptionSheet } from './OptionSheet';

interface ImportHelpSheetProps {
  isOpen: boolean;
  onClose: () => void;
  mode: ImportHelpMode;
}

/** Explains the kinds of import. */
export function ImportHelpSheet({ isOpen, onClose, mode }: ImportHelpSheetProps) {
  const t = useT();
  const brand = useBrandTokens();
  const { title, sections, choice, warning } = IMPORT_HELP[mode];
  return (
    <OptionSheet isOpen={isOpen} onClose={onClose}>
      <SheetHeader
        noBorder
        showCloseButton={false}
        className="flex-row gap-[12px] px-[20px] pt-[20px]"
      >
        <Text
          accessibilityRole="header"
          className="min-w-0 flex-1 text-[18px] font-semibold leading-[24px]"
        >
          {t(title)}
        </Text>
        <Pressable accessibilityLabel={t('common.cancel')} hitSlop={12} onPress={onClose}>
          <Icon as={X} size={22} color={brand.mutedDescription} />
        </Pressable>
      </SheetHeader>
      <Box className="gap-[20px] px-[20px] pt-[10px] pb-[20px]">
        {sections.map(({ heading, body }) => (
          <Box key={heading} className="gap-[6px]">
            <Heading>{t(heading)}</Heading>
            <Text className="text-[14px] leading-[22px]">{t(body)}</Text>
          </Box>
        ))}
        {choice ? (
          <Box className="gap-[6px]">
            <Heading>{t(choice.heading)}</Heading>
            {choice.bullets.map((bullet) => (
              <Box key={bullet} className="flex-row gap-[8px]">
                <Text className="text-[14px] leading-[22px]">•</Text>
                <Text className="min-w-0 flex-1 text-[14px] leading-[22px]">{t(bullet)}</Text>
              </Box>
            ))}
          </Box>
        ) : null}
        <Box className="flex-row gap-[8px]">
          <Icon as={CircleAlert} size={16} color={brand.warningAccent} style={{ marginTop: 2 }} />
          <Text className="min-w-0 flex-1 text-[13px] leading-[20px]">{t(warning)}</Text>
        </Box>
      </Box>
    </OptionSheet>
  );
}

function Heading({ children }: { children: string }) {
  return (
    <Text className="text-[16px] font-semibold leading-[22px] text-brand-primary-border">
      {children}
    </Text>
  );
}

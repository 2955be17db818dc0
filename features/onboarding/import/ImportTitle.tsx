/*
 * Shows the heading and hint of an import screen, with a button that opens a help sheet. Whether
 * the sheet is open is known only here, so a screen just names the help it wants.
 */
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { ImportHelpSheet } from '@/ui/sheets/ImportHelpSheet';
import type { ImportHelpMode } from '@/ui/sheets/importHelp';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ImportTitleProps {
  title: string;
  hint: string;
  /**
   * Passed on to the sheet unchanged; the input screen gives 'mnemonic' or 'privateKey'.
   */
  helpMode: ImportHelpMode;
}

export function ImportTitle({ title, hint, helpMode }: ImportTitleProps) {
  const t = useT();
  // The button only ever opens the sheet, and closing comes from the sheet through onClose.
  // Without that handler it would stay open.
  const [isHelpOpen, setIsHelpOpen] = useState(false);
  return (
    <Box className="gap-[6px]">
      <Box className="flex-row items-center gap-[8px]">
        <Text size="2xl" accessibilityRole="header" className="shrink font-bold">
          {title}
        </Text>
        <Pressable
          accessibilityLabel={t('common.help')}
          hitSlop={12}
          onPress={() => setIsHelpOpen(true)}
        >
          <Icon as={CircleQuestionMark} size="lg" className="text-fg-muted" />
        </Pressable>
      </Box>
      <Text className="text-fg-secondary">{hint}</Text>
      <ImportHelpSheet isOpen={isHelpOpen} onClose={() => setIsHelpOpen(false)} mode={helpMode} />
    </Box>
  );
}

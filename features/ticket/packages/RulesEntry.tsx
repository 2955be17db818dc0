/*
 * Draws a card that works as one large button, with a title and a hint about the rules, and leaves
 * what a press opens to its parent.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import CircleQuestionMark from 'lucide-react-native/icons/circle-question-mark';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { usePackageStyles } from './usePackageStyles';

export function RulesEntry({ onPress }: { onPress: () => void }) {
  const t = useT();
  const styles = usePackageStyles();
  // The middle column takes the width that the two icons leave. Its min-w-0 lets it become
  // narrower than its text, so a long translation wraps instead of pushing the chevron out of the
  // card.
  return (
    <Pressable
      onPress={onPress}
      className="min-h-[56px] flex-row items-center gap-[10px] px-[14px] py-[10px] active:opacity-80"
      style={styles.card}
    >
      <Icon as={CircleQuestionMark} size="lg" className="text-brand-accent" />
      <Box className="min-w-0 flex-1">
        <Text size="sm" className="font-medium text-fg-primary">
          {t('ticketPackages.activityRules')}
        </Text>
        <Text size="xs" className="text-fg-secondary">
          {t('ticketPackages.rulesEntryHint')}
        </Text>
      </Box>
      <Icon as={ChevronRight} className="text-fg-muted" />
    </Pressable>
  );
}

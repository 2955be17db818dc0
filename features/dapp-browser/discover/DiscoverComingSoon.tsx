/*
 * Draws a fixed placeholder in the middle of the space it is given: a compass icon, a title and a
 * line of text. It takes no props and keeps no state, and its words come from the translations.
 */
import Compass from 'lucide-react-native/icons/compass';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

/** For a discover tab without anything to discover. */
export function DiscoverComingSoon() {
  const t = useT();
  return (
    <Box className="flex-1 items-center justify-center gap-[12px] p-[24px]">
      <Box className="h-[64px] w-[64px] items-center justify-center rounded-full bg-brand-action-surface">
        <Icon as={Compass} size={28} className="text-brand-accent" />
      </Box>
      <Text size="lg" className="font-semibold text-fg-primary">
        {t('common.comingSoon')}
      </Text>
      <Text className="text-center text-fg-secondary">{t('discover.comingSoonDesc')}</Text>
    </Box>
  );
}

/*
 * Renders a highlighted tip above the heading that invites scanning. With a network name the tip
 * names that network; with an empty one it switches to a wording for any network, so the sentence
 * has no gap where the name would stand.
 */
import Info from 'lucide-react-native/icons/info';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

/** What is sent over another network is lost. */
export function NetworkTip({ networkName }: { networkName: string }) {
  const t = useT();
  return (
    <Box className="gap-[16px]">
      <Box className="flex-row gap-[8px] rounded-[12px] bg-brand-action-surface px-[12px] py-[10px]">
        <Icon as={Info} size={18} className="text-brand-accent" />
        <Text size="sm" className="flex-1 text-fg-secondary">
          {networkName ? t('receive.tip', { network: networkName }) : t('receive.tipAnyNetwork')}
        </Text>
      </Box>
      <Text size="lg" accessibilityRole="header" className="text-center font-semibold">
        {t('receive.scanTitle')}
      </Text>
    </Box>
  );
}

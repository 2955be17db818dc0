import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

export function KeyWarning() {
  const t = useT();
  return (
    <Box className="flex-row items-start gap-[10px] rounded-[12px] border border-brand-warning-accent/40 bg-brand-warning-accent/10 p-[12px]">
      <Icon as={ShieldAlert} className="text-brand-warning-accent" />
      <Text className="flex-1 text-[13px] leading-[19px] text-fg-primary">
        {t('wallet.showKeyTip')}
      </Text>
    </Box>
  );
}

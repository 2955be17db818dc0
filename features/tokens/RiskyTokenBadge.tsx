import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

/** Marks a token that was added against a warning. */
export function RiskyTokenBadge() {
  const t = useT();
  return (
    <Box className="shrink-0 flex-row items-center gap-[2px] rounded-full bg-error-500/10 px-[6px] py-[1px]">
      <Icon as={ShieldAlert} size={12} className="text-error-500" />
      <Text size="2xs" className="text-error-500">
        {t('token.riskyTokenBadge')}
      </Text>
    </Box>
  );
}

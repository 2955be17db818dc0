import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

/** Marks a token that was added against a warning. Its name gives way, however long it is. */
export function RiskyTokenBadge() {
  const t = useT();
  return (
    <Box className="shrink-0 flex-row items-center gap-[2px] rounded-full bg-error-500/10 px-[5px] py-[1px]">
      <Icon as={ShieldAlert} size={12} className="text-error-500" />
      <Text numberOfLines={1} className="text-[10px] leading-[13px] text-error-500">
        {t('token.riskyTokenBadge')}
      </Text>
    </Box>
  );
}

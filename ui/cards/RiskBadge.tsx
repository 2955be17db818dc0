import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';

/** Marks what was kept against a warning. The name beside it gives way, however long it is. */
export function RiskBadge({ text }: { text: string }) {
  return (
    <Box className="shrink-0 flex-row items-center gap-[2px] rounded-full bg-error-500/10 px-[5px] py-[1px]">
      <Icon as={ShieldAlert} size={12} className="text-error-500" />
      <Text numberOfLines={1} className="text-[10px] font-medium leading-[13px] text-error-500">
        {text}
      </Text>
    </Box>
  );
}

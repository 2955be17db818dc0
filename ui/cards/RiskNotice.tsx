/*
 * Shows a red box with a shield icon, an alert text and, when there are reasons, a smaller second
 * text.
 */
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';

interface RiskNoticeProps {
  text: string;
  /** What speaks against it. */
  reasons?: readonly string[];
}

/**
 * The reasons are run together into one text: 'a' and 'b' become 'a、b'. An empty or missing list
 * leaves the second text out.
 */
export function RiskNotice({ text, reasons = [] }: RiskNoticeProps) {
  return (
    <Box className="flex-row gap-[10px] rounded-[12px] border border-error-500/40 bg-error-500/10 p-[12px]">
      <Icon as={ShieldAlert} className="text-error-500" />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Text size="sm" accessibilityRole="alert" className="text-error-500">
          {text}
        </Text>
        {reasons.length > 0 ? (
          <Text size="xs" className="text-error-500">
            {reasons.join('、')}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}

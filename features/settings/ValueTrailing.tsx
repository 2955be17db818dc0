import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { HStack } from '@/ui/toolkit/HStack';
import { Icon } from '@/ui/toolkit/Icon';
import { ValueText } from './kit/ValueText';

interface ValueTrailingProps {
  value: string;
  /** May differ from the current one: the display settings preview a size. */
  fontScale: number;
}

/** The end of a row that opens another page. */
export function ValueTrailing({ value, fontScale }: ValueTrailingProps) {
  const { textTertiary } = useBrandTokens();
  return (
    <HStack className="items-center gap-[4px]">
      <ValueText text={value} maxWidth={Math.round(132 * fontScale)} />
      <Icon as={ChevronRight} size={Math.round(16 * fontScale)} color={textTertiary} />
    </HStack>
  );
}

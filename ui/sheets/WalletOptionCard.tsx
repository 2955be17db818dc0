import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { Text } from '../text/Text';
import { useBrandTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { useOptionIconColor } from './useOptionIconColor';

interface WalletOptionCardProps {
  icon: ReactNode;
  title: string;
  description: string;
  selected: boolean;
}

/** Only the look of an option; `WalletOption` can be pressed. */
export function WalletOptionCard({ icon, title, description, selected }: WalletOptionCardProps) {
  const brand = useBrandTokens();
  const chevronColor = useOptionIconColor();
  return (
    <Box
      className="min-h-[68px] w-full flex-row items-center gap-[14px] rounded-[12px] border px-[12px] py-[13px]"
      style={
        selected
          ? { backgroundColor: brand.optionRecommendedSurface, borderColor: brand.primaryBorder }
          : { backgroundColor: brand.pageBg, borderColor: brand.safetyCardBorder }
      }
    >
      <Box className="h-[36px] w-[36px] items-center justify-center rounded-[10px]">{icon}</Box>
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Text className="text-[14px] font-bold leading-[19.6px]">{title}</Text>
        <Text numberOfLines={2} className="text-[10px] leading-[14px] text-brand-muted-description">
          {description}
        </Text>
      </Box>
      <Icon as={ChevronRight} size={16} color={chevronColor} />
    </Box>
  );
}

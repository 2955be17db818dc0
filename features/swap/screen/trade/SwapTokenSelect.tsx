/*
 * Draws the button that shows the selected token, or a placeholder, and calls back when pressed.
 * Choosing a token happens elsewhere; this only reflects the result.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import type { Network } from '@/config/network';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { SwapToken } from '../../service/swapRecords';
import { SwapAssetIcon } from '../SwapAssetIcon';

interface SwapTokenSelectProps {
  token: SwapToken | null;
  /**
   * Undefined rather than null when unknown; the panel converts it before passing it on.
   */
  network?: Network;
  label: string;
  placeholder: string;
  disabled: boolean;
  onPress: () => void;
  testID: string;
}

export function SwapTokenSelect(props: SwapTokenSelectProps) {
  const { token, network, label, placeholder, disabled, onPress, testID } = props;
  // The label replaces the button's content for screen readers, so the symbol is handed over
  // separately as the value. Without a token there is no value and no icon, and the placeholder
  // takes the accent colour to read as a call to choose.
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={label}
      accessibilityValue={token ? { text: token.symbol } : undefined}
      disabled={disabled}
      onPress={onPress}
      className="min-h-[44px] ml-auto max-w-full flex-row items-center gap-[8px] rounded-[22px] bg-brand-page-bg px-[10px] py-[6px] active:opacity-70 disabled:opacity-60"
    >
      {token ? <SwapAssetIcon token={token} network={network} size={24} /> : null}
      <Text
        numberOfLines={2}
        className={
          token
            ? 'shrink text-[15px] font-semibold leading-[20px] text-fg-primary'
            : 'shrink text-[14px] font-semibold leading-[20px] text-brand-accent'
        }
      >
        {token?.symbol ?? placeholder}
      </Text>
      <Icon as={ChevronDown} size="sm" className="text-fg-secondary" />
    </Pressable>
  );
}

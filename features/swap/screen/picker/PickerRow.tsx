/*
 * Renders one token of the picker as a pressable row with icon, symbol, name and address. It holds
 * no state: selection and availability are decided by the parent, and a press hands the whole
 * token back. The native coin shows a label in place of an address, and tokens flagged `isFoT` get
 * an extra warning line.
 */
import Check from 'lucide-react-native/icons/check';
import type { Network } from '@/config/network';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { SwapPickerToken } from '../../rules/buildSwapPickerTokens';
import { SwapAssetIcon } from '../SwapAssetIcon';

interface PickerRowProps {
  /**
   * Its decimals may be undefined; the row does not need them, and `onChoose` has to cope with
   * their absence.
   */
  token: SwapPickerToken;
  network?: Network;
  isSelected: boolean;
  /**
   * Blocks the press and fades the row, but the token stays visible in the list.
   */
  disabled: boolean;
  onChoose: (token: SwapPickerToken) => void;
}

export function PickerRow({ token, network, isSelected, disabled, onChoose }: PickerRowProps) {
  const t = useT();
  // The test id uses the lower-case address, so it does not depend on how the list spells it.
  // Symbol, name and address each keep to one line; the address is cut in the middle so that both
  // ends stay readable.
  return (
    <Pressable
      testID={`swap-token-${token.address.toLowerCase()}`}
      aria-selected={isSelected}
      disabled={disabled}
      onPress={() => onChoose(token)}
      className="min-h-[64px] flex-row items-center gap-[12px] py-[10px] active:opacity-70 disabled:opacity-50"
    >
      <SwapAssetIcon token={token} network={network} size={40} />
      <Box className="min-w-0 flex-1 gap-[2px]">
        <Box className="flex-row items-center gap-[6px]">
          <Text numberOfLines={1} className="shrink font-semibold text-fg-primary">
            {token.symbol}
          </Text>
          {isSelected ? <Icon as={Check} size="sm" className="text-brand-accent" /> : null}
        </Box>
        <Text numberOfLines={1} className="text-[12px] leading-[17px] text-fg-secondary">
          {token.name}
        </Text>
        <Text
          selectable
          numberOfLines={1}
          ellipsizeMode="middle"
          className="text-[11px] leading-[16px] text-fg-muted"
        >
          {token.isNative ? t('nativeSwap.nativeToken') : token.address}
        </Text>
        {token.isFoT ? (
          <Text className="text-[12px] leading-[17px] text-error-500">
            {t('nativeSwap.feeToken')}
          </Text>
        ) : null}
      </Box>
    </Pressable>
  );
}

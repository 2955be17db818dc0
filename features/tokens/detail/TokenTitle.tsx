/*
 * Heads the token page with icon, name and shortened contract address, followed by round buttons.
 * The eye button flips a setting in the app store, which the holdings on the same page read too,
 * so balance and value change with it. The copy button only opens a question; the clipboard is
 * written after the user confirms.
 */
import Copy from 'lucide-react-native/icons/copy';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { useState } from 'react';
import { clipboard } from '@/platform/clipboard/clipboard';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { bitgetTokenIcon } from '@/ui/icons/bitgetTokenIcon';
import { TokenIcon } from '@/ui/icons/TokenIcon';
import { tokenSymbolMonogram } from '@/ui/icons/tokenSymbolMonogram';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TokenRow } from '@/wallet/db/schema';
import { useAppStore } from '@/wallet/store/appStore';
import { tokenDisplayLabel } from '../tokenDisplayLabel';

interface TokenTitleProps {
  token: TokenRow;
  /** Null for a network's own coin. */
  contractAddress: string | null;
}

/**
 * The address line and the copy button with its dialog depend on contractAddress and not on
 * token.address, so a native coin shows neither, whatever its row holds in address.
 */
export function TokenTitle({ token, contractAddress }: TokenTitleProps) {
  const t = useT();
  // Icon and label name what a press will do, not the present state: while the balance is hidden,
  // the open eye and the "show" text appear.
  const hideBalance = useAppStore((state) => state.hideBalance);
  const setHideBalance = useAppStore((state) => state.setHideBalance);
  // Local to this title, unlike hideBalance, which outlives the page in the store.
  const [isAsking, setIsAsking] = useState(false);
  // ext.bitgetIcon is set only for some added tokens, so it serves as an alternate, and the
  // symbol's monogram stands in as the fallback label.
  const { network, address, symbol, ext } = token;
  return (
    <Box className="flex-row items-center gap-[10px]">
      <TokenIcon
        network={network}
        address={address}
        size={36}
        alternateUri={bitgetTokenIcon(ext.bitgetIcon)}
        fallbackLabel={tokenSymbolMonogram(symbol)}
      />
      <Box className="min-w-0 flex-1">
        <Text size="lg" numberOfLines={1} accessibilityRole="header" className="font-semibold">
          {tokenDisplayLabel(token, t('marudoAsset.tokenName'), symbol)}
        </Text>
        {contractAddress ? (
          <Text size="xs" numberOfLines={1} className="text-fg-muted">
            {formatAddress(contractAddress)}
          </Text>
        ) : null}
      </Box>
      <TitleButton
        icon={hideBalance ? Eye : EyeOff}
        label={t(hideBalance ? 'home.showBalance' : 'home.hideBalance')}
        onPress={() => setHideBalance(!hideBalance)}
      />
      {contractAddress ? (
        <>
          <TitleButton
            icon={Copy}
            label={t('token.copyTokenAddress')}
            onPress={() => setIsAsking(true)}
          />
          <AlertModal
            isOpen={isAsking}
            onClose={() => setIsAsking(false)}
            title={t('common.tip')}
            message={t('token.copyTokenAddressTip', { symbol })}
            cancelText={t('common.cancel')}
            confirmText={t('common.copy')}
            onConfirm={() => void clipboard.write(contractAddress).catch(() => {})}
          />
        </>
      ) : null}
    </Box>
  );
}

interface TitleButtonProps {
  icon: IconGlyph;
  label: string;
  onPress: () => void;
}

/**
 * The button shows no text, so label is all that a screen reader has to announce. The 44 px box
 * gives the small icon a larger area to press.
 */
function TitleButton({ icon, label, onPress }: TitleButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={onPress}
      className="h-[44px] w-[44px] items-center justify-center rounded-full bg-brand-action-surface active:opacity-70"
    >
      <Icon as={icon} size="lg" className="text-brand-action-icon" />
    </Pressable>
  );
}

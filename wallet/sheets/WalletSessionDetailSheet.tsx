/*
 * Draws the wallet, account, network and balance of a page's connection, with buttons to change or
 * end it. It keeps no state and loads nothing: values arrive as props, and presses leave through
 * callbacks. The four rows are there even when a value is missing, so the card keeps its shape
 * while data comes and goes. Labels and lines between rows are left to `DetailRow`, the look of
 * the values to `DetailText`.
 */
import Copy from 'lucide-react-native/icons/copy';
import Wallet from 'lucide-react-native/icons/wallet';
import type { ReactNode } from 'react';
import type { Network } from '@/config/network';
import { AppButton } from '@/ui/buttons/AppButton';
import { CloseIconButton } from '@/ui/buttons/CloseIconButton';
import { formatAddress } from '@/ui/format/formatAddress';
import { formatSendAvailableBalance } from '@/ui/format/formatAmount';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { BloAvatar } from '@/ui/icons/BloAvatar';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { copyText } from '@/ui/toast/copyText';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { DarkSheet } from './DarkSheet';
import { Divider } from './Divider';
import type { WalletSessionBalance } from './sessionBalances';

/**
 * Handed to `formatSendAvailableBalance` with the balance's value; the symbol is added after
 * formatting.
 */
const BALANCE_DECIMALS = 8;
/**
 * Shown for a missing value, so an absent balance can't be taken for zero.
 */
const NOTHING = '—';

interface WalletSessionDetailSheetProps {
  isOpen: boolean;
  onClose: () => void;
  /**
   * Neither this nor the two callbacks below closes the sheet from here; the owner has to change
   * `isOpen`.
   */
  onDisconnect: () => void;
  onSelectAccount: () => void;
  onSelectWallet: () => void;
  /**
   * Has no dash to fall back on, so the caller supplies a text even when there is no wallet.
   */
  walletName: string;
  /**
   * Without an address the header shows a wallet icon instead of the avatar, and the copy button
   * is left out.
   */
  accountAddress?: string;
  network?: Network;
  /**
   * Independent of `network`, which only adds the icon: a name given alone is shown without one.
   */
  networkName?: string;
  /**
   * Tested as an object, not by its value, so a balance of zero is still shown with its symbol.
   */
  balance?: WalletSessionBalance;
}

/** What a connected page works with. */
export function WalletSessionDetailSheet(props: WalletSessionDetailSheetProps) {
  const { accountAddress, network, balance } = props;
  const t = useT();
  return (
    <DarkSheet isOpen={props.isOpen} onClose={props.onClose}>
      <Box className="flex-row items-center gap-[12px] px-[18px] pt-[18px] pb-[14px]">
        {accountAddress ? (
          <BloAvatar address={accountAddress} size={40} style={{ borderRadius: 12 }} />
        ) : (
          <Box className="h-[40px] w-[40px] items-center justify-center rounded-[12px] bg-[#202128]">
            <Icon as={Wallet} size="lg" className="text-fg-secondary" />
          </Box>
        )}
        <Text
          accessibilityRole="header"
          className="flex-1 text-[18px] font-semibold text-fg-primary"
        >
          {t('wallet.walletSessionTitle')}
        </Text>
        <CloseIconButton tone="neutral" className="static" onPress={props.onClose} />
      </Box>
      <Box className="mx-[18px] rounded-[16px] bg-[#202128] px-[14px]">
        <DetailRow label="wallet.currentWallet">
          <DetailText>{props.walletName}</DetailText>
        </DetailRow>
        <DetailRow label="wallet.currentAccount">
          <DetailText>{accountAddress ? formatAddress(accountAddress, 6, 4) : NOTHING}</DetailText>
          {accountAddress ? <CopyAddressButton address={accountAddress} /> : null}
        </DetailRow>
        <DetailRow label="wallet.connectedNetwork">
          {network ? <NetworkIcon network={network} size={24} /> : null}
          <DetailText>{props.networkName ?? NOTHING}</DetailText>
        </DetailRow>
        <DetailRow label="wallet.accountBalance" isLast>
          <DetailText>
            {balance
              ? `${formatSendAvailableBalance(balance.value, BALANCE_DECIMALS)} ${balance.symbol}`
              : NOTHING}
          </DetailText>
        </DetailRow>
      </Box>
      <Box className="gap-[12px] px-[18px] pt-[18px]">
        <Box className="flex-row gap-[12px]">
          <AppButton
            className="min-h-[48px] flex-1"
            size="sm"
            text={t('wallet.switchAccount')}
            onPress={props.onSelectAccount}
          />
          <AppButton
            className="min-h-[48px] flex-1"
            size="sm"
            text={t('wallet.switchWallet')}
            onPress={props.onSelectWallet}
          />
        </Box>
        <AppButton
          className="min-h-[48px]"
          size="sm"
          intent="neutral"
          text={t('wallet.disconnectActivity')}
          onPress={props.onDisconnect}
        />
      </Box>
    </DarkSheet>
  );
}

interface DetailRowProps {
  /**
   * A message key instead of finished text, because the row does the translating.
   */
  label: MessageKey;
  /**
   * Leaves out the line below the row, so the card doesn't end with one.
   */
  isLast?: boolean;
  children: ReactNode;
}

/** A value that finds no room beside its label takes a line of its own. */
function DetailRow({ label, isLast = false, children }: DetailRowProps) {
  const t = useT();
  return (
    <>
      <Box className="min-h-[52px] flex-row flex-wrap content-center items-center gap-x-[16px] py-[8px]">
        <Text className="text-[14px] text-fg-secondary">{t(label)}</Text>
        <Box className="max-w-full grow flex-row items-center justify-end gap-[8px]">
          {children}
        </Box>
      </Box>
      {isLast ? null : <Divider />}
    </>
  );
}

/**
 * `shrink` and the limit of one line cut a long value short instead of letting it push the icon or
 * the copy button beside it out of the row.
 */
function DetailText({ children }: { children: ReactNode }) {
  return (
    <Text numberOfLines={1} className="shrink text-right text-[14px] font-medium text-fg-primary">
      {children}
    </Text>
  );
}

/**
 * Takes the address as it came in, not the formatted text shown next to it, so the full value is
 * copied. The button is 24 px wide and high, and a `hitSlop` of 12 on each side extends the touch
 * area to 24 + 12 + 12 = 48.
 */
function CopyAddressButton({ address }: { address: string }) {
  const t = useT();
  return (
    <Pressable
      accessibilityLabel={t('common.copy')}
      hitSlop={12}
      onPress={() => void copyText(address, 'common.addressCopied')}
      className="h-[24px] w-[24px] items-center justify-center active:opacity-70"
    >
      <Icon as={Copy} size="sm" className="text-fg-secondary" />
    </Pressable>
  );
}

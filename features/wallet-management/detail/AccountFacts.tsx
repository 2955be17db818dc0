/*
 * Shows the address of one account with a button to copy it, and the derivation path where the row
 * has one. Everything comes from the account row passed in: nothing is fetched or unlocked here,
 * and no state is kept. The account's namespace changes the wording around the address, not the
 * address itself.
 */
import Copy from 'lucide-react-native/icons/copy';
import Layers from 'lucide-react-native/icons/layers';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { copyText } from '@/ui/toast/copyText';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { EVM_ACCOUNT_NAMESPACE, getAccountNamespace } from '@/wallet/vault/accountNamespaces';

/** What anyone may know of an account. */
export function AccountFacts({ account }: { account: WalletAccountRow }) {
  // The path may be missing: null and an empty string both leave out its whole block, label
  // included.
  const { address, bip44_path } = account;
  const t = useT();
  // Decides the heading and the hint on compatible networks together. An account of another
  // namespace gets the plain address heading and no hint.
  const isEvm = getAccountNamespace(account) === EVM_ACCOUNT_NAMESPACE;
  return (
    <Box className="gap-[12px]">
      <Box className="gap-[4px]">
        <Box className="flex-row items-center gap-[8px]">
          <Icon as={Layers} className="text-fg-secondary" />
          <Text className="flex-1 text-[15px] font-semibold text-fg-primary">
            {t(isEvm ? 'wallet.evmCompatibleAccount' : 'wallet.accountAddress')}
          </Text>
          <Pressable
            testID="copy-address"
            accessibilityLabel={`${t('common.copy')} ${t('wallet.accountAddress')}`}
            onPress={() => void copyText(address)}
            className="-mr-[12px] h-[44px] w-[44px] items-center justify-center active:opacity-70"
          >
            <Icon as={Copy} className="text-fg-secondary" />
          </Pressable>
        </Box>
        <Text selectable className="font-mono text-[13px] leading-[20px] text-fg-primary">
          {address}
        </Text>
        {isEvm ? (
          <Text className="text-[12px] text-fg-secondary">
            {t('wallet.evmCompatibleNetworksHint')}
          </Text>
        ) : null}
      </Box>
      {bip44_path ? (
        <Box className="gap-[2px]">
          <Text className="text-[12px] text-fg-secondary">{t('wallet.derivationPath')}</Text>
          <Text className="font-mono text-[13px] text-fg-primary">{bip44_path}</Text>
        </Box>
      ) : null}
    </Box>
  );
}

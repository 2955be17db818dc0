import { useLocalSearchParams } from 'expo-router';
import KeyRound from 'lucide-react-native/icons/key-round';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { SecondPageShell } from '@/features/settings/SecondPageShell';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { validateWalletPassword } from '@/wallet/vault/legacyPassword';
import { decryptWalletSecretV2 } from '@/wallet/vault/unlockWallet';
import { recoverLegacySecret } from './recoverLegacySecret';
import { SecretKeyPanel } from './secrets/SecretKeyPanel';
import { useSecretReveal } from './secrets/useSecretReveal';
import { useLeaveWithout } from './useLeaveWithout';

export function WalletPrivateKeyScreen() {
  const { walletId = '', recovery } = useLocalSearchParams<{
    walletId?: string;
    recovery?: string;
  }>();
  const t = useT();
  const wallet = useWalletCacheStore(({ wallets }) => wallets.find(({ id }) => id === walletId));
  useLeaveWithout(walletId);
  const reveal = useSecretReveal({
    wallet,
    openWithMasterKey: (masterKey) => decryptWalletSecretV2(walletId, masterKey),
    openWithPassword: (password) =>
      validateWalletPassword({ walletId, password, returnSecret: true }),
    recover: recovery === '1' ? () => recoverLegacySecret(walletId) : undefined,
  });
  if (!walletId) return null;
  return (
    <SecondPageShell title={t('wallet.showPrivateKey')} contentContainerStyle={{ gap: 16 }}>
      <Box className="flex-row items-start gap-[10px] rounded-[16px] border border-brand-warning-accent/40 bg-brand-warning-accent/10 p-[14px]">
        <Icon as={ShieldAlert} className="text-brand-warning-accent" />
        <Text className="flex-1 text-[14px] leading-[20px] text-fg-primary">
          {t('wallet.showKeyTip')}
        </Text>
      </Box>
      <Box className="gap-[14px] rounded-[16px] border border-brand-safety-card-border bg-brand-safety-card-surface p-[16px]">
        <Box className="flex-row items-center gap-[8px]">
          <Icon as={KeyRound} className="text-fg-secondary" />
          <Text className="text-[15px] font-semibold text-fg-primary">
            {t('wallet.privateKey')}
          </Text>
        </Box>
        <SecretKeyPanel reveal={reveal} tag="wallet-private-key" />
      </Box>
    </SecondPageShell>
  );
}

/*
 * Reveals the private key of the wallet named in the route, below a warning. The screen only
 * supplies the ways to obtain the secret; `useSecretReveal` holds the state that the panel shows.
 * In recovery mode it offers a further way for a legacy secret.
 */
import '@/ui/i18n/messages/walletManagement';
import { useT } from '@/ui/i18n/t';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { useWalletSessionWallets } from '@/wallet/session/cacheReads';
import { recoverLegacySecret } from '@/wallet/sheets/recoverLegacySecret';
import { validateWalletPassword } from '@/wallet/vault/legacyPassword';
import { decryptWalletSecretV2 } from '@/wallet/vault/unlockWallet';
import { KeyWarning } from './secrets/KeyWarning';
import { SecretKeyPanel } from './secrets/SecretKeyPanel';
import { useSecretReveal } from './secrets/useSecretReveal';

/** The secret of a wallet that was made from a private key. */
export function WalletPrivateKeyScreen() {
  const walletId = useRouteText('walletId');
  const isRecovery = useRouteText('recovery') === '1';
  const t = useT();
  // The callbacks use the route's id, while `wallet` can be undefined until the session has it.
  // `recover` stays undefined unless the route says `recovery=1`, so an ordinary visit offers no
  // recovery.
  const reveal = useSecretReveal({
    wallet: useWalletSessionWallets().find(({ id }) => id === walletId),
    openWithMasterKey: (masterKey) => decryptWalletSecretV2(walletId, masterKey),
    openWithPassword: (password) =>
      validateWalletPassword({ walletId, password, returnSecret: true }),
    recover: isRecovery ? () => recoverLegacySecret(walletId) : undefined,
  });
  useLeaveWithout(walletId);
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on every render.
  if (!walletId) return null;
  return (
    <SecondPageShell title={t('wallet.showPrivateKey')} contentContainerStyle={{ gap: 16 }}>
      <KeyWarning />
      <SettingsPageCard style={{ padding: 16 }}>
        <SecretKeyPanel reveal={reveal} tag="wallet-private-key" />
      </SettingsPageCard>
    </SecondPageShell>
  );
}

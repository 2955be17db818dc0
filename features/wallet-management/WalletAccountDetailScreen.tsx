/*
 * Shows one account: its avatar, a name that can be edited, its facts and a panel that reveals its
 * private key. The outer component turns the route's id into an account row and decides whether
 * the page can stay. The inner one receives a row that surely exists and connects the reveal and
 * the rename to its id.
 */
import '@/ui/i18n/messages/rows';
import '@/ui/i18n/messages/walletManagement';
import { useT } from '@/ui/i18n/t';
import { BloAvatar } from '@/ui/icons/BloAvatar';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsPageCard } from '@/ui/page/SettingsPageCard';
import { Box } from '@/ui/toolkit/Box';
import type { WalletAccountRow } from '@/wallet/db/schema';
import {
  useWalletSessionWalletAccounts,
  useWalletSessionWallets,
} from '@/wallet/session/cacheReads';
import { Divider } from '@/wallet/sheets/Divider';
import { validateAccountPassword } from '@/wallet/vault/legacyPassword';
import { resolveCanonicalAccount } from '@/wallet/vault/logicalAccounts';
import { decryptAccountPrivateKeyV2 } from '@/wallet/vault/unlockWallet';
import { updateAccountName } from '@/wallet/vault/walletRows';
import { AccountFacts } from './detail/AccountFacts';
import { EditableName } from './page/EditableName';
import { renameInBackground } from './page/renameInBackground';
import { KeyWarning } from './secrets/KeyWarning';
import { SecretKeyPanel } from './secrets/SecretKeyPanel';
import { useSecretReveal } from './secrets/useSecretReveal';

/** Any row that stands for the account opens the page of the canonical one. */
export function WalletAccountDetailScreen() {
  const accountId = useRouteText('accountId');
  const accounts = useWalletSessionWalletAccounts();
  // The result can have another id than the route asked for, since several rows may stand for one
  // account. Everything below uses the row found here, so the rename and the key both concern the
  // canonical account.
  const account = resolveCanonicalAccount(accounts, accountId);
  // An empty list counts as not loaded yet. Without this, opening the page before the session has
  // its accounts would look the same as an unknown id.
  const isLoading = accounts.length === 0;
  // Truthy when the route has an id and the account is either found or may still arrive. An id
  // that matches nothing in a filled list gives a falsy value.
  useLeaveWithout(accountId && (account || isLoading));
  return account ? <AccountDetail account={account} /> : null;
}

/**
 * A component of its own because hooks can't be called conditionally: the ones below need an
 * account, and the screen above may have none.
 */
function AccountDetail({ account }: { account: WalletAccountRow }) {
  const t = useT();
  const wallet = useWalletSessionWallets().find(({ id }) => id === account.wallet_id);
  // Two ways lead to the same key, one with the wallet's master key and one with a password. Both
  // callbacks are bound to the account's id, whereas `wallet` is the one that owns it and is
  // undefined if the session doesn't have it.
  const reveal = useSecretReveal({
    wallet,
    openWithMasterKey: (masterKey) => decryptAccountPrivateKeyV2(account.id, masterKey),
    openWithPassword: (password) =>
      validateAccountPassword({ accountId: account.id, password, returnSecret: true }),
  });
  return (
    <SecondPageShell title={t('wallet.accountDetail')} contentContainerStyle={{ gap: 16 }}>
      <Box className="items-center gap-[8px]">
        <BloAvatar address={account.address} size={56} style={{ borderRadius: 18 }} />
        <EditableName
          name={account.name}
          action={t('wallet.editAccountName')}
          onRename={(name) => renameInBackground(() => updateAccountName(account.id, name))}
        />
      </Box>
      <SettingsPageCard className="gap-[16px]" style={{ padding: 16 }}>
        <AccountFacts account={account} />
        <Divider />
        <KeyWarning />
        <SecretKeyPanel reveal={reveal} tag="wallet-account-detail" />
      </SettingsPageCard>
    </SecondPageShell>
  );
}

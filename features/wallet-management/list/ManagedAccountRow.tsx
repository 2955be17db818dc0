/*
 * Words an account for the list: its number and name make the title, its namespace and shortened
 * address the subtitle.
 */
import { formatAddressForFontScale } from '@/ui/format/formatAddress';
import { formatAccountLabel } from '@/ui/format/walletLabels';
import { useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import type { WalletAccountGroupItem } from '@/wallet/sheets/accountItems';
import { AccountRow } from '../page/AccountRow';
import { getAccountNamespaceLabel } from './labels';

const ADDRESS_HEAD = 6;
const ADDRESS_TAIL = 4;

export function ManagedAccountRow({ account }: { account: WalletAccountGroupItem }) {
  const t = useT();
  const fontScale = useFontScale();
  const { address } = account;
  // The font scale goes in along with the head and tail lengths, so the shortening can depend on
  // the user's text size.
  const shortAddress = formatAddressForFontScale(address, fontScale, ADDRESS_HEAD, ADDRESS_TAIL);
  return (
    <AccountRow
      account={account}
      title={formatAccountLabel(account.displayNumber, account.name, t)}
      subtitle={`${getAccountNamespaceLabel(account, t)} · ${shortAddress}`}
    />
  );
}

/*
 * Draws one account as a list row that can be pressed: picture, title, subtitle and an arrow. The
 * caller supplies both texts, while the row itself works out the picture's badge from the account
 * and navigates by the account's id. It keeps no state.
 */
import { useRouter } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Layers from 'lucide-react-native/icons/layers';
import { BloAvatar } from '@/ui/icons/BloAvatar';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import type { WalletAccountRow } from '@/wallet/db/schema';
import { EVM_ACCOUNT_NAMESPACE, getAccountNamespace } from '@/wallet/vault/accountNamespaces';

interface AccountRowProps {
  account: WalletAccountRow;
  title: string;
  /**
   * Cut in the middle when it is too long, so that both its start and its end stay readable.
   */
  subtitle: string;
}

/** Leads to the account's own page. */
export function AccountRow({ account, title, subtitle }: AccountRowProps) {
  const router = useRouter();
  const openDetail = () =>
    router.push({ pathname: '/config/wallet-account-detail', params: { accountId: account.id } });
  // The accessibility label joins both full texts, so a screen reader is not limited to what fits
  // on one line.
  return (
    <ListItem
      testID={`account-${account.id}`}
      accessibilityLabel={`${title}, ${subtitle}`}
      leading={<AccountPicture account={account} />}
      title={
        <Text numberOfLines={1} className="text-[14px] font-medium text-fg-primary">
          {title}
        </Text>
      }
      subtitle={
        <Text
          numberOfLines={1}
          ellipsizeMode="middle"
          className="font-mono text-[12px] text-fg-secondary"
        >
          {subtitle}
        </Text>
      }
      trailing={<Icon as={ChevronRight} size="sm" className="text-fg-muted" />}
      className="py-[10px]"
      onPress={openDetail}
    />
  );
}

/** The badge tells an account of all EVM networks from one of a single chain. */
function AccountPicture({ account }: { account: WalletAccountRow }) {
  // One EVM address serves many networks, so a single network's icon would mislead there.
  const isEvm = getAccountNamespace(account) === EVM_ACCOUNT_NAMESPACE;
  // The badge sticks out 4 px past the avatar's corner. Its 16 px circle has the page's colour,
  // which leaves a rim of 1 px around a 14 px network icon.
  return (
    <Box>
      <BloAvatar address={account.address} size={32} style={{ borderRadius: 10 }} />
      <Box className="absolute -right-[4px] -bottom-[4px] h-[16px] w-[16px] items-center justify-center rounded-full bg-brand-page-bg">
        {isEvm ? (
          <Icon as={Layers} size={11} className="text-fg-secondary" />
        ) : (
          <NetworkIcon network={account.network} size={14} showTestnetBadge={false} />
        )}
      </Box>
    </Box>
  );
}

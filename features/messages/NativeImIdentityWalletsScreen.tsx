/*
 * Shows the user's identity wallets once a connected identity has loaded, and a state panel with a
 * retry in all other cases. The content is chosen first and then set into one of two frames: the
 * shared second-page shell, or a header and scroll view of its own.
 */
import '@/ui/i18n/messages/messagingIdentity';
import { ScrollView } from 'react-native';
import { ImDetailHeader } from '@/features/messaging-kit/ImDetailHeader';
import { ImScreenState } from '@/features/messaging-kit/ImScreenState';
import { useNativeImFields } from '@/im/session/useNativeIm';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { Box } from '@/ui/toolkit/Box';
import { IdentityWalletsPage } from './identity-wallets/IdentityWalletsPage';
import {
  type ShownIdentityWallets,
  useNativeImIdentityWallets,
} from './identity-wallets/useNativeImIdentityWallets';

/**
 * Lets short content, such as the state panel, grow to the full height, while longer content can
 * still scroll.
 */
const FULL_HEIGHT = { flexGrow: 1 };
/**
 * Only the screen's own scroll view takes this padding; the shell is given FULL_HEIGHT alone.
 */
const PAGE = { ...FULL_HEIGHT, padding: 16 };

/** The user's messaging id and the wallets that lead to it; the settings show it under their own header. */
export function NativeImIdentityWalletsScreen({ useStackHeader = false }) {
  const { retryWalletIdentity } = useNativeImFields('retryWalletIdentity');
  const wallets = useNativeImIdentityWallets(retryWalletIdentity);
  const t = useT();
  const title = t('social.identityWalletsTitle');
  const { identity, loading, reload } = wallets;
  // An identity from an earlier load isn't enough: during a reload or after a failure the panel
  // replaces the wallets. A missing identity ends up in the panel too.
  const content =
    identity?.connected && !loading && !wallets.failed ? (
      <IdentityWalletsPage identity={identity} wallets={wallets} />
    ) : (
      <ImScreenState
        loading={loading}
        message={t(describeState(wallets))}
        onRetry={() => void reload()}
      />
    );
  if (useStackHeader) {
    return (
      <SecondPageShell title={title} contentContainerStyle={FULL_HEIGHT}>
        {content}
      </SecondPageShell>
    );
  }
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={title} />
      <ScrollView contentContainerStyle={PAGE} showsVerticalScrollIndicator={false}>
        {content}
      </ScrollView>
    </Box>
  );
}

/**
 * The order ranks the states: loading hides an earlier failure, and a failure hides the lack of
 * support. When none of the three is set, what remains is that the user has to connect first.
 */
function describeState({ loading, failed, unsupported }: ShownIdentityWallets): MessageKey {
  if (loading) return 'social.loading';
  if (failed) return 'social.identityWalletsLoadFailed';
  return unsupported ? 'social.identityWalletsUnsupported' : 'social.identityWalletsConnectFirst';
}

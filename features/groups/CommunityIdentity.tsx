import '@/ui/i18n/messages/communityKit';
import '@/ui/i18n/messages/recommendedCommunities';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import type { NativeImValues } from '@/im/session/nativeImState';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { CommunityNotice } from './CommunityNotice';
import { CommunityShell } from './CommunityShell';

/**
 * Lets only signed-in users see a screen of topics or communities, and begins it anew for each of them. While
 * the same user's session is renewed it stays: they may be writing.
 */
export function CommunityIdentity({ children }: { children: ReactNode }) {
  const t = useT();
  const userId = useNativeImSelector(({ payload }) => payload?.userId);
  const isProofMissing = useNativeImSelector(isOwnershipOpen);
  const hasFailed = useNativeImSelector(
    ({ connection, walletIdentityStatus }) =>
      connection === 'error' || walletIdentityStatus === 'error',
  );
  const [held, setHeld] = useState(userId);
  const shown = userId ?? (isProofMissing ? undefined : held);
  if (shown !== held) setHeld(shown);
  if (shown) {
    return (
      <View key={shown} style={{ flex: 1 }}>
        {children}
      </View>
    );
  }
  return isProofMissing || hasFailed ? (
    <CommunityShell title={t('community.title')}>
      <CommunityNotice message={t('community.identityRequired')} />
    </CommunityShell>
  ) : (
    <View style={{ flex: 1 }} />
  );
}

/** The user has to prove that the wallet is theirs, and isn't doing it now. */
function isOwnershipOpen({ walletIdentityStatus, walletIdentityVerifying }: NativeImValues) {
  return walletIdentityStatus === 'ownership-required' && !walletIdentityVerifying;
}

/*
 * Shows the messaging identity with its linked wallets and, for an identity of the device, the
 * wallets that can be added. A tap on a candidate opens a confirmation, and only its confirm
 * button calls `bind`, which starts the proof. The proof then drives the rest of the page: its
 * dialog asks for the secret, the cards are disabled while it verifies, and a failure shows up as
 * a notice or in the dialog.
 */
import type { ReactNode } from 'react';
import { useNativeImConfirmation } from '@/features/messaging-kit/useNativeImConfirmation';
import { getImPublicUid } from '@/im/model/imQrCode';
import type { ConnectedImIdentity } from '@/im/requests/identityRecord';
import type { ImIdentityCandidate } from '@/im/session/identity/candidates';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { ProofCredentialDialog } from '../activation/ProofCredentialDialog';
import { CandidateCard } from './CandidateCard';
import { IdentityCard } from './IdentityCard';
import type { ShownIdentityWallets } from './useNativeImIdentityWallets';

interface IdentityWalletsPageProps {
  /**
   * Has to be a connected identity; the page has no display for a missing one.
   */
  identity: ConnectedImIdentity;
  wallets: ShownIdentityWallets;
}

export function IdentityWalletsPage({ identity, wallets }: IdentityWalletsPageProps) {
  const { isDevice, candidates, bind, proof } = wallets;
  const t = useT();
  // Falls back to the socialUid when no public id comes out. The card and the confirmation use
  // this one value, so the user confirms the same id that the page shows.
  const messagingId = getImPublicUid(identity) || identity.socialUid;
  // The hook hands back the dialog as an element, which has to stay in the tree below, or the
  // question wouldn't appear.
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const askToBind = (candidate: ImIdentityCandidate) =>
    showNativeImConfirmation({
      title: t('social.identityWalletsBindTitle'),
      message: t('social.identityWalletsBindConfirm', {
        address: candidate.account.address,
        socialUid: messagingId,
      }),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.identityWalletsBind'),
      destructive: false,
      // The candidate is the one from the tap, even if the list changes while the question is
      // open.
      onConfirm: () => bind(candidate),
    });
  return (
    <Box className="gap-[12px]">
      <Hint>{t('social.identityWalletsStableHint')}</Hint>
      <IdentityCard label={t('imProfile.socialUid')} value={messagingId} />
      <Heading>{t('social.identityWalletsBound', { count: identity.wallets.length })}</Heading>
      {identity.wallets.map(({ namespace, address }) => (
        <IdentityCard
          key={address}
          label={namespace === 'tron' ? 'TRON' : t('social.identityWalletsEvm')}
          value={address}
        />
      ))}
      {isDevice ? (
        <>
          <Heading>{t('social.identityWalletsAdd')}</Heading>
          <Hint>{t('social.identityWalletsDeviceHint')}</Hint>
          {candidates.map((candidate) => (
            <CandidateCard
              key={candidate.account.id}
              candidate={candidate}
              disabled={proof.verifying}
              onPress={() => askToBind(candidate)}
            />
          ))}
          {candidates.length === 0 ? <Hint>{t('social.identityWalletsNoCandidates')}</Hint> : null}
        </>
      ) : null}
      {proof.verifying ? <Notice>{t('social.identityWalletsVerifying')}</Notice> : null}
      {proof.credentialErrorCode && !proof.credentialModalOpen ? (
        <Notice>{t('social.identityWalletsBindFailed')}</Notice>
      ) : null}
      {confirmationDialog}
      <ProofCredentialDialog
        proof={proof}
        title="social.identityWalletsBindTitle"
        verifying="social.identityWalletsVerifying"
        failed="social.identityWalletsBindFailed"
      />
    </Box>
  );
}

/**
 * The header role lets screen readers announce the section titles as headings.
 */
function Heading({ children }: { children: ReactNode }) {
  return (
    <Text accessibilityRole="header" className="pt-[8px] font-semibold">
      {children}
    </Text>
  );
}

function Hint({ children }: { children: ReactNode }) {
  return (
    <Text size="sm" className="text-fg-secondary">
      {children}
    </Text>
  );
}

/**
 * The polite live region has Android's screen reader speak the text when it changes, without
 * cutting off what it is saying.
 */
function Notice({ children }: { children: ReactNode }) {
  return (
    <Text size="sm" accessibilityLiveRegion="polite" className="text-center text-fg-secondary">
      {children}
    </Text>
  );
}

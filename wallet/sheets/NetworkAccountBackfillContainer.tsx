/*
 * Turns the prompt from `useEnsureNetworkAccountEffect` into a dialog. The kind 'credential' opens
 * the sheet that asks for one, and 'wallet' brings up an invitation to create or import a wallet.
 * Either way `dismissPrompt` ends it.
 */
import '@/ui/i18n/messages/walletSession';
import { router } from 'expo-router';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import type { WalletEcosystem } from '@/wallet/vault/walletEcosystems';
import { NetworkAccountBackfillSheet } from './NetworkAccountBackfillSheet';
import { useEnsureNetworkAccountEffect } from './useEnsureNetworkAccountEffect';

/** Mounted once, beside the app's screens. */
export function NetworkAccountBackfillContainer() {
  const { prompt, isSubmitting, confirmWithCredential, dismissPrompt } =
    useEnsureNetworkAccountEffect();
  // The sheet stays mounted and is steered by `isOpen`, which lets `CredentialSheet` clear its
  // typed value on closing. The invitation keeps no state, so it is mounted only while its prompt
  // is there to supply its props.
  return (
    <>
      <NetworkAccountBackfillSheet
        isOpen={prompt?.kind === 'credential'}
        isSubmitting={isSubmitting}
        onConfirm={confirmWithCredential}
        onClose={dismissPrompt}
      />
      {prompt?.kind === 'wallet' ? <WalletInvitation {...prompt} onClose={dismissPrompt} /> : null}
    </>
  );
}

interface WalletInvitationProps {
  network: Network;
  ecosystem: WalletEcosystem;
  onClose: () => void;
}

function WalletInvitation({ network, ecosystem, onClose }: WalletInvitationProps) {
  const t = useT();
  const values = { network: NetworkConfigs[network].name };
  // Dismisses the prompt before navigating: this modal lives beside the screens, so a change of
  // route wouldn't remove it.
  const openWalletCreation = () => {
    onClose();
    router.push({ pathname: '/create-or-import', params: { ecosystem } });
  };
  return (
    <ConfirmModal
      isOpen
      title={t('wallet.networkWalletRequiredTitle', values)}
      onClose={onClose}
      onConfirm={openWalletCreation}
    >
      <Text className="text-center text-fg-secondary">
        {t('wallet.networkWalletRequiredMessage', values)}
      </Text>
    </ConfirmModal>
  );
}

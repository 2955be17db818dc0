/*
 * Leads from a locked wallet to its phrase and on to the quiz. useBackupPhrase loads the words and
 * supplies the credential dialog and the failure state, while a separate reveal session decides
 * whether they are drawn readable. Loading comes first, then the education gate, then the reveal,
 * and only a revealed phrase unlocks the button to the quiz.
 */
import { useRouter } from 'expo-router';
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { WarningCard } from '@/ui/cards/WarningCard';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { MnemonicEducationGate } from '@/ui/dialogs/MnemonicEducationGate';
import { useT } from '@/ui/i18n/t';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { CredentialDialog } from '@/wallet/sheets/CredentialDialog';
import { ScreenshotWarning } from '@/wallet/sheets/ScreenshotWarning';
import { useSensitiveRevealSession } from '@/wallet/vault/useSensitiveRevealSession';
import { setWalletOnboardingMnemonicFlow } from '../flow/mnemonicFlow';
import { BackupPage } from './BackupPage';
import { PhraseBox } from './PhraseBox';
import { useBackupPhrase } from './useBackupPhrase';

interface PhraseBackupProps {
  walletId: string;
  /** Opens a wallet of the older security version without its password. */
  isRecovery: boolean;
}

export function PhraseBackup({ walletId, isRecovery }: PhraseBackupProps) {
  const t = useT();
  const router = useRouter();
  // The words are empty until the wallet is open, and isLoaded keeps the reveal button off until
  // then.
  const phrase = useBackupPhrase(walletId, isRecovery);
  // Being loaded and being visible are separate: remask hides the words without this component
  // dropping them, so they can be shown again without another load.
  const { isRevealed, reveal, remask } = useSensitiveRevealSession();
  const [isEducationOpen, setIsEducationOpen] = useState(false);
  const [isScreenshotTaken, setIsScreenshotTaken] = useState(false);
  // The guard is on even while the words are masked. A screenshot that is reported anyway opens
  // the warning at the bottom of the tree.
  usePreventSensitiveScreenCapture(true, 'show-mnemonic-screen', {
    onScreenshot: () => setIsScreenshotTaken(true),
  });

  // The words travel through the mnemonic flow and not through the route, whose parameters carry
  // only the wallet id. The flow must be set before the push: a quiz that finds no phrase for its
  // wallet sends the user away again.
  const startQuiz = () => {
    setWalletOnboardingMnemonicFlow(walletId, phrase.words);
    router.push({ pathname: '/verify-mnemonic', params: { walletId } });
  };
  // The button under the phrase does two things: it hides a visible phrase at once, but for a
  // masked one it only opens the education gate. So each manual reveal passes the gate again.
  // Hiding the phrase also turns the quiz button off.
  return (
    <>
      <BackupPage
        header={t('wallet.backupMnemonic')}
        title={t('wallet.backupMnemonicTitle')}
        subtitle={t('wallet.backupMnemonicSubtitle')}
        footer={
          <AppButton
            variant="gradient"
            size="lg"
            text={t('wallet.backupSavedConfirm')}
            disabled={!isRevealed}
            onPress={startQuiz}
          />
        }
      >
        <Box className="gap-[4px]">
          <PhraseBox words={phrase.words} isRevealed={isRevealed} />
          <AppButton
            variant="ghost"
            className="w-auto self-end px-[12px]"
            text={t(isRevealed ? 'wallet.hideMnemonic' : 'wallet.clickToReveal')}
            leadingIcon={<Icon as={isRevealed ? EyeOff : Eye} className="text-brand-cancel-text" />}
            disabled={!phrase.isLoaded}
            onPress={isRevealed ? remask : () => setIsEducationOpen(true)}
          />
        </Box>
        <BackupWarning />
      </BackupPage>
      <MnemonicEducationGate
        isOpen={isEducationOpen}
        onClose={() => setIsEducationOpen(false)}
        onConfirm={() => {
          // Only confirming gets as far as reveal; closing the gate in another way leaves the
          // phrase masked.
          setIsEducationOpen(false);
          reveal();
        }}
      />
      <CredentialDialog title={t('wallet.backupMnemonic')} {...phrase.credential} />
      <MessageModal
        title={t('common.error')}
        message={t('wallet.failedToLoadMnemonic')}
        isOpen={phrase.hasFailed}
        onClose={phrase.closeFailure}
      />
      <ScreenshotWarning isOpen={isScreenshotTaken} onClose={() => setIsScreenshotTaken(false)} />
    </>
  );
}

/**
 * Kept apart from the phrase state because it looks the same whether the words are hidden or
 * shown.
 */
function BackupWarning() {
  const t = useT();
  return (
    <WarningCard className="flex-row items-start gap-[10px]">
      <Icon as={ShieldAlert} className="text-brand-warning-accent" />
      <Box className="min-w-0 flex-1 gap-[4px]">
        <Text size="sm" className="font-semibold">
          {t('wallet.backupWarningHeader')}
        </Text>
        <Text size="sm" className="text-fg-secondary">
          {t('wallet.backupWarningContent')}
        </Text>
      </Box>
    </WarningCard>
  );
}

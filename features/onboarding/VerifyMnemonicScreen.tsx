/*
 * Asks for the words at some positions of the phrase and lets the user confirm once the answers
 * are right. The state lives in useBackupQuiz: a tap on an option goes to pick, the verdict drives
 * both the hint and the confirm button, and confirm starts the saving. A failed save comes back as
 * a dialog over the same page.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/walletBackup';
import { AppButton } from '@/ui/buttons/AppButton';
import { MessageModal } from '@/ui/dialogs/MessageModal';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { Text } from '@/ui/text/Text';
import { BackupPage } from './backup/BackupPage';
import { MnemonicSelect } from './backup/MnemonicSelect';
import { useBackupQuiz } from './backup/useBackupQuiz';

/** Proves that the phrase was written down; only then does the wallet count as backed up. */
export function VerifyMnemonicScreen() {
  const t = useT();
  const quiz = useBackupQuiz();
  usePreventSensitiveScreenCapture(true, 'verify-mnemonic-screen');
  // Without a matching phrase there is nothing to ask, so nothing is drawn. The return stands
  // after the hooks because React needs the same hooks to run on every render.
  if (!quiz.isValid) return null;
  // A verdict that is neither 'wrong' nor 'correct' shows no hint and still keeps the confirm
  // button off. While saving, the back button is off too, so it cannot be used to leave halfway.
  return (
    <>
      <BackupPage
        header={t('wallet.verifyMnemonic')}
        title={t('wallet.verifyMnemonicTitle')}
        subtitle={t('wallet.verifyMnemonicSubtitle')}
        footer={
          <>
            <AppButton
              variant="gradient"
              size="lg"
              text={t('wallet.verifyMnemonicConfirm')}
              loadingText={t('wallet.generating')}
              loading={quiz.isSaving}
              disabled={quiz.verdict !== 'correct'}
              onPress={quiz.confirm}
            />
            <AppButton
              intent="neutral"
              text={t('wallet.verifyMnemonicBack')}
              disabled={quiz.isSaving}
              onPress={goBackOrHome}
            />
          </>
        }
      >
        {quiz.indices.map((index) => (
          <MnemonicSelect
            key={index}
            index={index}
            mnemonicWords={quiz.words}
            selectedWord={quiz.answers[index]}
            onSelect={(word) => quiz.pick(index, word)}
          />
        ))}
        {quiz.verdict === 'wrong' ? (
          <Text
            size="sm"
            testID="verify-wrong-hint"
            accessibilityRole="alert"
            className="text-error-500"
          >
            {t('wallet.verifyMnemonicWrongHint')}
          </Text>
        ) : null}
      </BackupPage>
      <MessageModal
        title={t('common.error')}
        message={t('wallet.backupFailedDesc')}
        isOpen={quiz.hasFailed}
        onClose={quiz.closeFailure}
      />
    </>
  );
}

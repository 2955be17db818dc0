/*
 * Shows the screen on which a recovery phrase or a private key is entered for an import. The mode
 * decides which row stands above the field and which help is offered, and it is handed to
 * useImportWalletInput, which supplies the text, the problem, pasting and submitting. The screen
 * itself only connects these to the layout and translates the message keys it was given.
 */
import ClipboardPaste from 'lucide-react-native/icons/clipboard-paste';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { WalletType } from '@/config/network';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { ECOSYSTEM_LOOKS } from '@/ui/sheets/ecosystemLooks';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { useImportFlowPage } from '../flow/useImportFlowPage';
import { ImportPage } from './ImportPage';
import { ImportTargetRow } from './ImportTargetRow';
import { ImportTitle } from './ImportTitle';
import { PrivateKeyFamilySelector } from './PrivateKeyFamilySelector';
import { SecretTextArea } from './SecretTextArea';
import { type ImportMode, useImportWalletInput } from './useImportWalletInput';

interface ImportInputScreenProps {
  /**
   * The texts below are passed separately and nothing here compares them with the mode, so the
   * caller has to choose a matching set.
   */
  mode: ImportMode;
  title: MessageKey;
  hint: MessageKey;
  placeholder: MessageKey;
  submitText: MessageKey;
  safetyBody: MessageKey;
}

/** Takes the secret of a wallet to import. */
export function ImportInputScreen(props: ImportInputScreenProps) {
  const t = useT();
  usePreventSensitiveScreenCapture(true, 'import-input-screen');
  // Counts this page as open. Without it, an earlier import page that unmounts could bring the
  // count to zero and have the secret forgotten while this page still needs it.
  useImportFlowPage();
  const input = useImportWalletInput(props.mode);
  // One value drives both the invalid look of the field and the message under it. Whether
  // submitting is allowed is a separate answer, canSubmit, so having no problem to show doesn't
  // mean that the button works.
  const { problem } = input;
  // Any mode other than HD is treated as a private key, in the help as well as in the row above
  // the field.
  const isPhrase = props.mode === WalletType.HD;
  return (
    <ImportPage
      submitText={t(props.submitText)}
      canSubmit={input.canSubmit}
      onSubmit={input.submit}
    >
      <ImportTitle
        title={t(props.title)}
        hint={t(props.hint)}
        helpMode={isPhrase ? 'mnemonic' : 'privateKey'}
      />
      {isPhrase ? <PhraseEcosystem /> : <PrivateKeyFamilySelector />}
      <SecretTextArea
        value={input.text}
        onChange={input.setText}
        label={t(props.title)}
        placeholder={t(props.placeholder)}
        isInvalid={problem !== undefined}
      >
        <Pressable
          testID="import-paste"
          hitSlop={6}
          onPress={() => void input.paste()}
          className="min-h-[36px] flex-row items-center gap-[6px] px-[10px] active:opacity-70"
        >
          <Icon as={ClipboardPaste} size="sm" className="text-brand-primary-border" />
          <Text size="sm" className="text-brand-primary-border">
            {t('common.paste')}
          </Text>
        </Pressable>
      </SecretTextArea>
      {problem ? (
        <Box className="flex-row gap-[8px]">
          <Icon as={ShieldAlert} size="sm" className="text-error-500" />
          <Text size="sm" accessibilityRole="alert" className="min-w-0 flex-1 text-error-500">
            {t(problem.key, problem.values)}
          </Text>
        </Box>
      ) : null}
      <Box className="gap-[4px] rounded-[14px] bg-brand-action-surface p-[14px]">
        <Text size="sm" className="font-semibold">
          {t('wallet.importSafetyTitle')}
        </Text>
        <Text size="sm" className="text-fg-secondary">
          {t(props.safetyBody)}
        </Text>
      </Box>
    </ImportPage>
  );
}

/**
 * The ecosystem is only shown here and can't be changed, unlike the family of a private key, which
 * has a selector in the same place.
 */
function PhraseEcosystem() {
  const t = useT();
  const ecosystem = useWalletOnboardingCreationStore((state) => state.ecosystem);
  // Each ecosystem needs an entry in this table, since taking the fields out of a missing one
  // would throw as the screen renders.
  const { network, title } = ECOSYSTEM_LOOKS[ecosystem];
  return (
    <ImportTargetRow network={network} label={t('wallet.mnemonicEcosystem')} title={t(title)} />
  );
}

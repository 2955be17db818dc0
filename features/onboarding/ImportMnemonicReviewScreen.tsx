/*
 * Turns the stored phrase into a grid of editable cells and writes it back when submitted. The
 * cells are local state: typing changes one of them, and completeness, the error message and the
 * mark on a wrong word are worked out anew from them on each render. Only submit puts the words
 * into the creation store, and then opens the biometrics step. The account count is different,
 * since its picker writes straight to the store.
 */
import '@/ui/i18n/messages/onboarding';
import '@/ui/i18n/messages/walletSheets';
import { useRouter } from 'expo-router';
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { useState } from 'react';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { useLeaveWithout } from '@/ui/navigation/useLeaveWithout';
import { usePreventSensitiveScreenCapture } from '@/ui/secure/usePreventSensitiveScreenCapture';
import { ECOSYSTEM_LOOKS } from '@/ui/sheets/ecosystemLooks';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { useWalletOnboardingCreationStore } from './creationStore';
import { useImportFlowPage } from './flow/useImportFlowPage';
import { AccountCountPicker } from './import/AccountCountPicker';
import { ImportPage } from './import/ImportPage';
import { ImportTitle } from './import/ImportTitle';
import { MnemonicCell } from './import/MnemonicCell';
import {
  cleanCell,
  findPhraseProblem,
  isCompletePhrase,
  isWrongWord,
  padToGridSize,
} from './import/reviewCells';

/** Lays the phrase out word by word, to be corrected before it is imported. */
export function ImportMnemonicReviewScreen() {
  const t = useT();
  const router = useRouter();
  // The words are readable from the first render, so the guard is on for as long as the screen is
  // mounted.
  usePreventSensitiveScreenCapture(true, 'import-review-screen');
  useImportFlowPage();
  const store = useWalletOnboardingCreationStore();
  const { ecosystem, importMnemonic } = store;
  // The initialiser runs once, so the cells start as a copy of the stored phrase. When submit
  // later changes importMnemonic, the cells on screen are not reset.
  const [cells, setCells] = useState(() => padToGridSize(importMnemonic));
  // This watches the stored phrase, not the cells, so the clear button does not change what it
  // sees.
  useLeaveWithout(importMnemonic);

  // Only completeness unlocks the submit button; the problem found next just feeds the message.
  const isComplete = isCompletePhrase(cells);
  const problem = findPhraseProblem(cells);
  // Builds a new array of the same length in which only the edited cell is cleaned. An index past
  // the end matches no cell and changes nothing.
  const change = (index: number, text: string) =>
    setCells((words) => words.map((word, at) => (at === index ? cleanCell(text) : word)));
  // The store is written before the push, so the next screen finds the corrected phrase there.
  const submit = () => {
    store.setImportMnemonic(cells.join(' '));
    router.push('/enable-biometrics');
  };
  // Rows are made at even indices only: index 2 draws cells 2 and 3 as positions 3 and 4, and
  // index 3 yields null. Clearing empties the words but keeps their number, so the grid holds its
  // shape.
  return (
    <ImportPage
      submitText={t('wallet.importVerifyAndImport')}
      canSubmit={isComplete}
      onSubmit={submit}
    >
      <ImportTitle
        title={t('wallet.importMnemonicPageTitle')}
        hint={t('wallet.importMnemonicReviewHint', {
          ecosystem: t(ECOSYSTEM_LOOKS[ecosystem].title),
        })}
        helpMode="mnemonic"
      />
      <Box className="gap-[8px]">
        {cells.map((_, index) =>
          index % 2 === 0 ? (
            <Box key={index} className="flex-row gap-[8px]">
              {[index, index + 1].map((at) => (
                <MnemonicCell
                  key={at}
                  position={at + 1}
                  value={cells[at] ?? ''}
                  isWrong={isWrongWord(cells[at] ?? '')}
                  onChange={(text) => change(at, text)}
                />
              ))}
            </Box>
          ) : null,
        )}
      </Box>
      <Box className="flex-row items-center gap-[8px]">
        {problem ? <Icon as={ShieldAlert} size="sm" className="text-error-500" /> : null}
        <Text size="sm" accessibilityRole="alert" className="min-w-0 flex-1 text-error-500">
          {problem ? t(problem.key, problem.values) : ''}
        </Text>
        <AppButton
          variant="ghost"
          size="sm"
          className="w-auto px-[12px]"
          text={t('wallet.importMnemonicReviewClear')}
          onPress={() => setCells(cells.map(() => ''))}
        />
      </Box>
      {ecosystem === 'evm' ? (
        <AccountCountPicker
          count={store.importHdAccountCount}
          onChange={store.setImportHdAccountCount}
        />
      ) : null}
    </ImportPage>
  );
}

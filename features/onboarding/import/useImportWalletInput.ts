/*
 * Holds the text of the import field and, on submit, hands it to the onboarding store and opens
 * the next screen. The mode decides how the same text is judged: as a phrase by its word count, or
 * as a private key by the network set in the store. The ecosystem or network must therefore be in
 * the store before this runs.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { WalletType } from '@/config/network';
import { clipboard } from '@/platform/clipboard/clipboard';
import { normalizeEvmPrivateKeyHex } from '@/wallet/vault/privateKeyFormats';
import { wipeSensitiveClipboardLater } from '@/wallet/vault/sensitiveClipboard';
import { useWalletOnboardingCreationStore } from '../creationStore';
import { splitMnemonic } from '../mnemonicRules';
import { findPrivateKeyProblem, findWordCountProblem } from './importInput';

export type ImportMode = WalletType.HD | WalletType.PRIVATE_KEY;

/** The typed secret. It leaves this screen only through the flow's store in memory. */
export function useImportWalletInput(mode: ImportMode) {
  const router = useRouter();
  const store = useWalletOnboardingCreationStore();
  const [text, setText] = useState('');

  const isPhrase = mode === WalletType.HD;
  const trimmed = text.trim();
  // Stays empty for a private key, so submit then stores an empty phrase.
  const words = isPhrase ? splitMnemonic(text) : [];
  const problem = isPhrase
    ? findWordCountProblem(words.length, store.ecosystem)
    : findPrivateKeyProblem(trimmed, store.importPrivateKeyNetwork);

  const submit = () => {
    if (trimmed === '' || problem) return;
    store.setWalletType(mode);
    store.setOnboardingSource('import');
    // Whatever an earlier try has left must not reach the wallet.
    store.setImportMnemonic(words.join(' '));
    // A key that the EVM normalizer gives no result for is stored as typed, without the outer
    // white space.
    store.setImportPrivateKey(isPhrase ? '' : (normalizeEvmPrivateKeyHex(trimmed) ?? trimmed));
    router.push(isPhrase ? '/import-mnemonic-review' : '/enable-biometrics');
  };
  return {
    text,
    setText,
    /** Nothing is wrong with an empty field yet. */
    problem: trimmed === '' ? undefined : problem,
    canSubmit: trimmed !== '' && !problem,
    submit,
    paste: async () => {
      // A failed read counts as an empty clipboard, and the typed text is then left alone.
      const copied = await clipboard.read().catch(() => '');
      if (!copied) return;
      setText(copied);
      wipeSensitiveClipboardLater(copied);
    },
  };
}

/*
 * Judges raw import input and returns either undefined, when it can go on, or a message key with
 * the values its text needs. Nothing is translated here, so the caller decides when and where the
 * problem is shown.
 */
import type { Network } from '@/config/network';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { MessageValues } from '@/ui/i18n/t';
import { validatePrivateKeyForNetwork } from '@/wallet/vault/privateKeyFormats';
import type { OnboardingEcosystem } from '@/wallet/vault/walletEcosystems';

export interface InputProblem {
  key: MessageKey;
  values?: MessageValues;
}

/** Only these lengths can be imported, though longer standards know more. */
function isImportableWordCount(count: number, ecosystem: OnboardingEcosystem): boolean {
  return count === 24 || (count === 12 && ecosystem !== 'pi');
}

/** What is wrong with the number of words typed so far. */
export function findWordCountProblem(
  count: number,
  ecosystem: OnboardingEcosystem,
): InputProblem | undefined {
  if (isImportableWordCount(count, ecosystem)) return undefined;
  // Must come before the general ranges: 12 words are a problem here, and those ranges have no
  // message for exactly 12.
  if (ecosystem === 'pi') return { key: 'wallet.piMnemonicWordCountInvalid', values: { count } };
  if (count < 12) {
    // With 11 words typed, remaining is 1.
    return { key: 'wallet.mnemonicWordCountTooFew', values: { count, remaining: 12 - count } };
  }
  // Here the count is 13 or more and not 24, so below 24 means 13 to 23.
  return count < 24
    ? { key: 'wallet.mnemonicWordCountBetween', values: { count } }
    : { key: 'wallet.mnemonicWordCountTooMany', values: { count } };
}

export function findPrivateKeyProblem(text: string, network: Network): InputProblem | undefined {
  return validatePrivateKeyForNetwork(text, network)
    ? undefined
    : { key: 'wallet.unsupportedImportNetwork' };
}

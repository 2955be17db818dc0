import { annotateErrorStep } from '@/api/log/errorMeta';

export type WalletStep =
  | 'derive_address'
  | 'check_duplicate'
  | 'encrypt_secret'
  | 'derive_pin_kek'
  | 'save_wallet'
  | 'save_accounts'
  | 'bind_biometrics';

/** Marks a failure with the step in which it happened; the innermost step stays. */
export async function inStep<T>(step: WalletStep, work: () => Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    annotateErrorStep(error, step);
    throw error;
  }
}

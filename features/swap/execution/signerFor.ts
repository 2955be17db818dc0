/*
 * Unlocks the signer for a swap's scope and translates the wallet's error codes into those of the
 * swap.
 */
import { lookUp } from '@/api/lookUp';
import { type EvmSigner, unlockEvmSigner } from '@/wallet/evm/unlockEvmSigner';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { failure } from './swapJournal';
import type { SwapScope } from './swapScope';

const CODES: Readonly<Record<string, string>> = {
  EVM_SIGNER_UNAVAILABLE: 'SWAP_WALLET_CANNOT_SIGN',
  EVM_SIGNER_MISMATCH: 'SWAP_SIGNER_INVALID',
};

export async function signerFor(
  scope: SwapScope,
  authentication: WalletAuthentication,
): Promise<EvmSigner> {
  try {
    return await unlockEvmSigner({ ...scope, authentication });
  } catch (error) {
    // Errors are matched by their exact message. One without an entry in CODES is thrown on
    // unchanged; a translated one keeps the original as its cause.
    const code = error instanceof Error ? lookUp(CODES, error.message) : undefined;
    throw code ? failure(code, error) : error;
  }
}

/*
 * Prepares the default account first and then the others one at a time, with a pause before each
 * and one deadline for the whole run. It goes on only while time is left, the app is active, and
 * the selection and session are unchanged. It returns no result, so the caller learns only when
 * the run is over.
 */
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import {
  isSelectedSigner,
  PREPARATION_MS,
  prepareAccountIdentity,
} from './session/identity/accountPreparation';
import { canSignImIdentity, selectedImIdentityAddress } from './session/identity/candidates';

interface NewWallet {
  wallet: WalletRow;
  /** The selected one. */
  defaultAccount: WalletAccountRow;
  /** Of all wallets. */
  accounts: readonly WalletAccountRow[];
  /** The wallet's passcode. */
  credential: string;
}

/** Spreads the proofs out. */
const PAUSE_MS = 550;

/** Prepares the messaging identities of a new wallet's accounts, while its passcode is at hand. */
export async function prepareNativeImWalletAfterSetup({
  wallet,
  defaultAccount,
  accounts,
  credential,
}: NewWallet): Promise<void> {
  if (!credential) return;
  const authentication = { kind: 'pin', credential } as const;
  const deadline = clock.monotonicNow() + PREPARATION_MS;
  const selected = { account: defaultAccount, wallet };
  await prepareAccountIdentity({ signer: selected, authentication, isSelected: true, deadline });

  const owner = getWalletCoreSessionOwner();
  if (!owner.accountId || owner.terminalStatus) return;
  // Accounts that share an address are prepared once, and the default account's address counts as
  // done from the start.
  const prepared = new Set([selectedImIdentityAddress(selected)]);
  for (const account of accounts) {
    const signer = { account, wallet };
    const address = selectedImIdentityAddress(signer);
    if (prepared.has(address) || !canSignImIdentity(signer)) continue;
    prepared.add(address);
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    // This is checked after the pause, as the user may have left or switched accounts meanwhile.
    // The session owner is compared by identity, so a replaced object ends the run.
    const isCurrent =
      clock.monotonicNow() < deadline &&
      appState.current() === 'active' &&
      isSelectedSigner(selected) &&
      owner === getWalletCoreSessionOwner();
    if (!isCurrent) return;
    await prepareAccountIdentity({ signer, authentication, isSelected: false, deadline });
  }
}

/*
 * Settles which wallet, session and registered address a change of device trust is for. The result
 * carries requireCurrent, which callers run again after each wait of their own, because wallet,
 * session, lock and app state can all change meanwhile.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { resolveSocialWalletOwnedAddress } from '@/im/session/money/resolveSocialWalletOwnedAddress';
import { appState } from '@/platform/app-state/appState';
import type { WalletAuthorizationScope } from '@/wallet/signing/walletAuthorization';
import { useAppLockStore } from '@/wallet/vault/appLockStore';

interface DeviceTrustScope {
  wallet: WalletAuthorizationScope;
  owner: WalletCoreSessionScope;
  /** The registry's id of the wallet's address. */
  walletAddressId: string;
  /** Throws once another wallet or session took over, or the user is away. */
  requireCurrent: () => void;
}

/**
 * Needs a session that hasn't ended, an unlocked app and the app in the foreground, all at this
 * moment. It remembers nothing, so one pass says nothing about later.
 */
export function requireDeviceTrustAvailable(): void {
  const isAvailable =
    getWalletCoreSessionScope().terminalStatus === null &&
    !useAppLockStore.getState().isLocked &&
    appState.current() === 'active';
  if (!isAvailable) throw new Error('DEVICE_TRUST_SCOPE_UNAVAILABLE');
}

/** For whom installations are listed and changed. */
export async function resolveDeviceTrustScope(
  wallet: WalletAuthorizationScope,
): Promise<DeviceTrustScope> {
  requireDeviceTrustAvailable();
  const owner = await ensureWalletCoreSessionScope();
  if (!owner.accountId || !owner.deviceId || !owner.sessionId || owner.terminalStatus) {
    throw new Error('DEVICE_TRUST_SESSION_REQUIRED');
  }
  const requireCurrent = () => {
    requireDeviceTrustAvailable();
    wallet.requireCurrent();
    // Compared by identity: another scope object counts as a change even if it holds equal ids.
    if (getWalletCoreSessionScope() !== owner) throw new Error('DEVICE_TRUST_SCOPE_CHANGED');
  };
  // The session was awaited above, so the wallet may have changed before the lookup begins.
  requireCurrent();
  const scope = { address: wallet.address, requireCurrent };
  const id = await resolveSocialWalletOwnedAddress(scope, wallet.address);
  // The lookup took time as well; without this an id could be returned for a wallet that is no
  // longer selected.
  requireCurrent();
  return { wallet, owner, walletAddressId: String(id), requireCurrent };
}

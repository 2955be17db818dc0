/*
 * Collects what a funds login needs from the wallet service: a device session, its token and the
 * registry's id of the address. Each wait is followed by a check that the user is still there, and
 * once the device session is known the check covers that as well. The returned scope carries this
 * stricter check on to the steps that follow. withFreshDeviceSession wraps such work and repeats
 * it once if only the device session has changed.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { isAuthError } from '@/api/wallet-core/errors';
import { ensureSession } from '@/api/wallet-core/session';
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import {
  findRegisteredEvmAddress,
  listWallets,
  type RegisteredWallet,
  type RegistryRequestOptions,
  registerWallet,
} from '@/api/wallet-core/walletRegistry';
import { getAppApiBaseUrl } from '@/config/environment';
import type { WalletAccountRow, WalletRow } from '@/wallet/db/schema';
import { findSigner } from '@/wallet/signing/authorizationScope';
import type { TicketFundsScope } from './ticketFundsScope';

export interface TicketFundsLoginRequest {
  account: WalletAccountRow;
  wallet: WalletRow;
  /** Throws once the user has moved on. */
  requireCurrent: () => void;
}

export interface TicketFundsLoginContext {
  accountId: string;
  walletId: string;
  /** The registry's id of the address. */
  walletAddressId: string;
  deviceToken: string;
  /** The device session that the funds session will belong to. */
  device: WalletCoreSessionScope;
  scope: TicketFundsScope;
}

/** Makes sure that the wallet service knows this device and the address, which it registers at need. */
export async function prepareTicketFundsLogin({
  account,
  wallet,
  requireCurrent,
}: TicketFundsLoginRequest): Promise<TicketFundsLoginContext> {
  requireCurrent();
  const signer = findSigner({ selectedWallet: wallet, selectedAccount: account });
  const address = account.address.toLowerCase();
  // The address is already in lower case, so the pattern asks for 0x and exactly 40 hex digits.
  if (signer?.wallet_id !== wallet.id || !/^0x[\da-f]{40}$/.test(address)) {
    throw new Error('TICKET_FUNDS_WALLET_CANNOT_SIGN');
  }
  const baseUrl = getAppApiBaseUrl();
  await ensureWalletCoreSessionScope();
  requireCurrent();
  const wallets = await listRegistry({ baseUrl, requireCurrent });
  requireCurrent();

  // Read after the registry has answered, so a renewal during that request does not count as a
  // change.
  const device = getWalletCoreSessionScope();
  if (!device.accountId || !device.deviceId) {
    throw new Error('Wallet session identity is unavailable');
  }
  const requireDevice = () => {
    requireCurrent();
    // Compares the scope by identity: a new object ends the preparation even if its fields are
    // equal.
    if (getAppApiBaseUrl() !== baseUrl || getWalletCoreSessionScope() !== device) {
      throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
    }
  };
  requireDevice();
  const findId = (registered: readonly RegisteredWallet[]) =>
    findRegisteredEvmAddress(registered, address)?.id;
  // Registers only if the list lacks the address. The answer is searched like a list of one
  // wallet.
  const walletAddressId =
    findId(wallets) ?? findId([await register(account, wallet, { baseUrl, requireCurrent })]);
  requireDevice();
  if (!walletAddressId) throw new Error('TICKET_FUNDS_WALLET_NOT_REGISTERED');
  // The check after this line makes sure that the token was not fetched across a change of the
  // device session.
  const deviceToken = await ensureSession();
  requireDevice();
  return {
    accountId: account.id,
    walletId: wallet.id,
    walletAddressId,
    deviceToken,
    device,
    scope: { baseUrl, address, requireCurrent: requireDevice },
  };
}

/**
 * The device session may be renewed at any time, which ends whatever was prepared with the old one.
 * That is no matter of the user's: then `attempt` runs once more and has to prepare again.
 */
export async function withFreshDeviceSession<Result>(
  requireCurrent: () => void,
  attempt: (isRepeated: boolean) => Promise<Result>,
): Promise<Result> {
  try {
    // The await is needed here, as a rejected promise returned directly would bypass the catch.
    return await attempt(false);
  } catch (error) {
    // Tells the two causes of the same message apart: if the user has moved on this throws and
    // nothing is repeated; otherwise the device session was what changed. A second failure goes to
    // the caller.
    requireCurrent();
    if (!isOutdated(error)) throw error;
    return attempt(true);
  }
}

function isOutdated(error: unknown): boolean {
  const message = error instanceof Error ? error.message : '';
  return (
    isAuthError(error) ||
    message === 'TICKET_FUNDS_SCOPE_CHANGED' ||
    message === 'Wallet session changed'
  );
}

async function listRegistry(options: RegistryRequestOptions): Promise<RegisteredWallet[]> {
  try {
    return await listWallets(options);
  } catch (error) {
    // Only an unreadable answer gets a name of its own, with the first error as its cause. Others
    // pass unchanged, so isOutdated can still recognise them.
    const isUnreadable =
      error instanceof Error && error.message === 'WALLET_REGISTRY_INVALID_RESPONSE';
    throw isUnreadable ? new Error('TICKET_FUNDS_INVALID_WALLETS', { cause: error }) : error;
  }
}

function register(
  account: WalletAccountRow,
  wallet: WalletRow,
  options: RegistryRequestOptions,
): Promise<RegisteredWallet> {
  // An empty account name falls back to the wallet's name and then to a fixed one. Any onboarding
  // source other than create is registered as imported.
  return registerWallet(
    {
      name: account.name || wallet.name || 'Wallet',
      source: wallet.ext.onboardingSource === 'create' ? 'created' : 'imported',
      address: account.address.toLowerCase(),
      isDefault: false,
    },
    options,
  );
}

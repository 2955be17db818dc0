/*
 * Turns a security scope and the account's overview into what a signed request needs: a stricter
 * scope and a complete signer. The wallet-core session comes first because its ids go into the
 * signer, then the authority, and last the id of the owned address. The scope is checked again
 * after the first two awaits, so a change of account during either ends the work.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { resolveSocialWalletOwnedAddress } from '@/im/session/money/resolveSocialWalletOwnedAddress';
import type { SecurityScope } from '../records/accountSecurityApi';
import type { SecurityOverview } from '../records/securityOverview';
import type { SecurityAuthority, SecuritySigner } from './challengeCheck';
import type { SocialWallet } from './socialWallet';

export interface PreparedSigning {
  /** Also ends with the device's session. */
  scope: SecurityScope;
  signer: SecuritySigner;
}

/**
 * Finds out who has to sign, and that the selected account does. An account that has no signer yet can
 * name one for its recovery: `recoveryAddress`.
 */
export async function prepareSigning(
  outerScope: SecurityScope,
  overview: SecurityOverview,
  socialWallet: SocialWallet,
  recoveryAddress?: string,
): Promise<PreparedSigning> {
  outerScope.requireCurrent();
  const session = await ensureWalletCoreSessionScope();
  outerScope.requireCurrent();
  const { accountId, deviceId, sessionId } = session;
  if (!accountId || !deviceId || !sessionId) {
    throw new Error('ACCOUNT_SECURITY_SESSION_UNAVAILABLE');
  }
  // Compares the session object itself, so a session replaced during an await throws even if its
  // ids are equal. The outer check still runs first.
  const requireCurrent = () => {
    outerScope.requireCurrent();
    if (getWalletCoreSessionScope() !== session) throw new Error('ACCOUNT_SECURITY_SCOPE_CHANGED');
  };
  const scope = { ...outerScope, requireCurrent };

  const { authority, address } = await findAuthority(scope, overview, socialWallet);
  requireCurrent();
  const signingAddress = address || recoveryAddress;
  // Only the signing address is lowercased, so `scope.address` must be in lower case already.
  // `recoveryAddress` counts just where the authority gave no address, and it has to match the
  // selected account as well.
  if (!signingAddress || signingAddress.toLowerCase() !== scope.address) {
    throw new Error('SOCIAL_WALLET_WRONG_SPEND_WALLET');
  }
  const walletAddressId = await resolveSocialWalletOwnedAddress(scope, signingAddress);
  const { socialAccountId } = overview;
  const ids = { socialAccountId, accountId, deviceId, sessionId, walletAddressId };
  return { scope, signer: { ...ids, address: scope.address, authority } };
}

async function findAuthority(
  scope: SecurityScope,
  { identitySigning }: SecurityOverview,
  socialWallet: SocialWallet,
): Promise<{ authority: SecurityAuthority; address?: string }> {
  // An identity in the overview settles the authority without asking the social wallet.
  if (identitySigning) {
    const { environment, address } = identitySigning;
    return { authority: { identitySigning: true, environment }, address };
  }
  const { environment, custodyAddress, spendAddress } = await socialWallet.authority(scope);
  return { authority: { environment, custodyAddress }, address: spendAddress };
}

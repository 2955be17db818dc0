import type { ImIdentityScope } from '@/im/requests/identity';
import type { ConnectedImIdentity } from '@/im/requests/identityRecord';
import { identityMismatch } from './identityErrors';

/** Who the device is to messaging, as far as that is known. */
export interface ImWalletIdentity {
  /** Of a wallet that is bound or about to be; "social:" and the uid for an identity without wallets. */
  readonly address: string;
  readonly ownershipVerified: boolean;
  /** Only once the identity service knows the user. */
  readonly socialUid?: string;
  readonly userId?: string;
  readonly recoveryAllowed?: boolean;
  /** In the wallet registry, for services that know no identities. */
  readonly backendWalletId?: string;
}

export type ImIdentityErrorCode =
  'evm-wallet-required' | 'wallet-cannot-sign' | 'identity-unavailable';

/** What was found out for one selection. */
export interface ImIdentityOutcome {
  /** "legacy" where the wallet registry tells who proved what, "pending" until there is an identity. */
  readonly mode: 'canonical' | 'legacy' | 'pending';
  readonly selectionAddress: string | null;
  readonly identity: ImWalletIdentity | null;
  /** Keys of all addresses that lead to the same identity. */
  readonly boundAddresses: readonly string[];
  /** What a proof would be for; "connect" by default. */
  readonly operation?: 'connect' | 'switch';
  readonly status: 'ready' | 'ownership-required' | 'error';
  readonly errorCode: ImIdentityErrorCode | null;
  /** Whether the user may recover an earlier identity onto this one. */
  readonly recoveryAllowed: boolean;
}

export interface ImIdentityResolution extends ImIdentityOutcome {
  readonly scope: ImIdentityScope;
}

/** `previous` is who the device was so far: it may become somebody else only by a recovery. */
export function canonicalIdentity(
  { socialUid, userId, wallets, recoveryAllowed }: ConnectedImIdentity,
  previous?: ImWalletIdentity | null,
): ImWalletIdentity {
  const isAnother = previous?.socialUid !== undefined && previous.socialUid !== socialUid;
  if (isAnother && !previous.recoveryAllowed) throw identityMismatch();
  const wallet = wallets.find(({ address }) => address === previous?.address) ?? wallets[0];
  return {
    socialUid,
    userId,
    address: wallet?.address ?? `social:${socialUid}`,
    ownershipVerified: wallet !== undefined,
    recoveryAllowed: recoveryAllowed === true,
  };
}

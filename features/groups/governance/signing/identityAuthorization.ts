import { createImIdentityScope, getImIdentity } from '@/im/requests/identity';
import type { ImIdentitySigner } from '@/im/session/identity/candidates';
import {
  hasMessage,
  isBiometricRefusal,
  staleIdentity,
} from '@/im/session/identity/identityErrors';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { tryPin } from '@/wallet/vault/openWithPin';
import { getPinLockoutStatus, type PinLockoutStatus } from '@/wallet/vault/pinLockout';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';
import { chooseSigner, readPhoneWallets } from './chooseSigner';
import { type CredentialPrompt, createCredentialPrompt } from './credentialPrompt';

export type GovernanceAuthentication = Exclude<WalletAuthentication, { kind: 'unlocked' }>;

/** Which account signs, how its key is unlocked, and whether that is still wanted. */
export interface GovernanceSigningContext {
  readonly accountId: string;
  readonly walletId: string;
  readonly expectedAddress: string;
  readonly authentication: GovernanceAuthentication;
  readonly requireCurrent: () => void;
}

export type GovernanceSigning<T> = (context: GovernanceSigningContext) => Promise<T>;

interface AuthorizationPorts {
  /** Whom the caller's page takes for the user. */
  readonly socialUid: string | null;
  /** Throws once the caller wants nothing signed any more. */
  readonly requireCurrent: () => void;
  /** The attempts that are left, or how long the wallet is locked. */
  readonly showPinStatus: (status: PinLockoutStatus | null) => void;
}

export interface IdentityAuthorization
  extends Pick<CredentialPrompt, 'state' | 'submit' | 'close'> {
  /** Signs as the user's identity, one operation at a time; each try at a credential runs it anew. */
  readonly authenticate: <T>(sign: GovernanceSigning<T>, requiredAddress?: string) => Promise<T>;
  /** For a page that draws the dialog. What is under way ends with it: nothing may be signed for another one. */
  readonly attach: () => () => void;
}

type Sign<T> = (authentication: GovernanceAuthentication) => Promise<T>;

/** Finds the wallet that stands for the user, and has them open it: by biometrics, else by PIN or password. */
export function createIdentityAuthorization(ports: AuthorizationPorts): IdentityAuthorization {
  const prompt = createCredentialPrompt();
  let running: symbol | null = null;
  let isAttached = false;

  async function findSigner(requireWanted: () => void, requiredAddress: string | undefined) {
    const { session, requireCurrent: requireSession } = await createImIdentityScope();
    const requireCurrent = () => {
      requireSession();
      requireWanted();
    };
    const identity = await getImIdentity({ session, requireCurrent });
    requireCurrent();
    if (!identity?.connected || identity.socialUid !== ports.socialUid) throw staleIdentity();
    return { ...chooseSigner(readPhoneWallets(), identity, requiredAddress), requireCurrent };
  }

  async function askForPin<T>(walletId: string, sign: Sign<T>, requireCurrent: () => void) {
    // Earlier tries may have locked the wallet. A status that can't be read keeps nobody out.
    const status = await getPinLockoutStatus(walletId).catch(() => null);
    requireCurrent();
    ports.showPinStatus(status?.kind === 'locked' ? status : null);
    return prompt.ask<T>('pin', async (credential, resolve) => {
      let failure: unknown = cannotSign();
      const outcome = await tryPin(walletId, () =>
        sign({ kind: 'pin', credential }).catch((error: unknown) => {
          failure = error;
          throw error;
        }),
      );
      if (outcome.kind === 'opened') resolve(outcome.secret);
      else if (outcome.kind === 'failed') throw failure;
      else ports.showPinStatus(outcome.status);
    });
  }

  function askForPassword<T>(sign: Sign<T>): Promise<T> {
    return prompt.ask<T>('password', async (credential, resolve) => {
      try {
        resolve(await sign({ kind: 'password', credential }));
      } catch (error) {
        if (!hasMessage(error, 'NATIVE_IM_INVALID_CREDENTIAL')) throw error;
        prompt.state.setState({ isPasswordWrong: true });
      }
    });
  }

  async function unlock<T>(walletId: string, sign: Sign<T>, requireCurrent: () => void) {
    const security = await getWalletSecurityInfo(walletId);
    requireCurrent();
    if (!security.isV2) return askForPassword(sign);
    if (security.hasBiometrics) {
      try {
        return await sign({ kind: 'biometrics' });
      } catch (error) {
        requireCurrent();
        if (!security.hasPin || !isBiometricRefusal(error)) throw error;
      }
    }
    if (!security.hasPin) throw cannotSign();
    return askForPin(walletId, sign, requireCurrent);
  }

  return {
    state: prompt.state,
    submit: prompt.submit,
    close: prompt.close,
    authenticate: async (operation, requiredAddress) => {
      ports.requireCurrent();
      if (!isAttached) throw staleIdentity();
      if (running) throw new Error('GOV_AUTH_BUSY');
      const mine = Symbol('authorization');
      running = mine;
      const requireWanted = () => {
        if (running !== mine) throw staleIdentity();
        ports.requireCurrent();
      };
      try {
        const signer = await findSigner(requireWanted, requiredAddress);
        const { requireCurrent } = signer;
        const sign = async (authentication: GovernanceAuthentication) => {
          const result = await operation({
            ...describeSigner(signer),
            authentication,
            requireCurrent,
          });
          requireCurrent();
          return result;
        };
        return await unlock(signer.wallet.id, sign, requireCurrent);
      } finally {
        if (running === mine) running = null;
      }
    },
    attach: () => {
      isAttached = true;
      return () => {
        isAttached = false;
        running = null;
        prompt.end(staleIdentity());
      };
    },
  };
}

function describeSigner({ account, wallet }: ImIdentitySigner) {
  return { accountId: account.id, walletId: wallet.id, expectedAddress: account.address };
}

function cannotSign(): Error {
  return new Error('NATIVE_IM_WALLET_CANNOT_SIGN');
}

import { isRecord } from '@/api/isRecord';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import { PELVASTRA_API_ROOT, readVerifiedPelvastraWalletId } from '../launch/stockWallet';
import type { StockOperation } from '../session/types';
import { STOCK_TRADE_PASSWORD_RESET_METHOD } from './authorizationIds';
import {
  type AuthorizedWithdrawal,
  readPelvastraChallenge,
  readTradePasswordResetChallenge,
  type StockIntent,
} from './readStockChallenge';

interface AuthorizationAccess {
  /** In lower case. */
  address: string;
  baseUrl: string;
  signal: AbortSignal;
  requireCurrent: () => void;
}

/** An operation that waits for the owner's signature. */
export interface PendingAuthorization {
  action: StockIntent['action'] | 'partner_trade_password_reset';
  externalUid: string;
  walletAddress: string;
  withdrawal?: AuthorizedWithdrawal;
  message: string;
  /** In milliseconds since the epoch. */
  expiresAt: number;
  /** Also throws once it is too late. */
  requireCurrent: () => void;
  complete: (signature: string) => Promise<void>;
}

/** Asks the stock service what exactly there is to sign for. */
export async function requestStockAuthorization(
  operation: StockOperation,
  access: AuthorizationAccess,
): Promise<PendingAuthorization> {
  const { identity, ask, requireCurrent } = await openAuthorization(access);
  const { addressId: walletAddressId, address: walletAddress } = identity;

  const waitFor = (
    challenge: { challengeId: string; message: string; expiresAt: number },
    complete: (signature: string) => Promise<boolean>,
  ) => {
    const { message, expiresAt } = challenge;
    const requireOpen = () => {
      requireCurrent();
      if (expiresAt <= clock.now()) throw new Error('PELVASTRA_AUTHORIZATION_EXPIRED');
    };
    return {
      message,
      expiresAt,
      requireCurrent: requireOpen,
      complete: async (signature: string) => {
        requireOpen();
        if (!(await complete(signature))) throw new Error('PELVASTRA_AUTHORIZATION_INVALID');
      },
    };
  };

  if (operation.method === STOCK_TRADE_PASSWORD_RESET_METHOD) {
    const { challengeId: memberChallengeId, externalUid } = operation;
    const fields = { walletAddressId, memberChallengeId };
    const answer = await ask('trade-password-reset/challenge', fields);
    const challenge = readTradePasswordResetChallenge(
      answer,
      identity,
      memberChallengeId,
      externalUid,
    );
    const { challengeId } = challenge;
    const pending = waitFor(challenge, async (signature) => {
      const signed = { ...fields, challengeId, signature };
      const completed = await ask('trade-password-reset/complete', signed);
      return isRecord(completed) && completed.status === 'confirmed';
    });
    return { action: 'partner_trade_password_reset', externalUid, walletAddress, ...pending };
  }

  const { requestId } = operation;
  const fields = { requestId, walletAddressId };
  const answer = await ask('native-auth/challenge', fields);
  const challenge = readPelvastraChallenge(answer, identity, requestId);
  const { challengeId, intent } = challenge;
  const pending = waitFor(challenge, async (signature) => {
    const completed = await ask('native-auth/complete', { ...fields, challengeId, signature });
    return (
      isRecord(completed) && completed.status === 'authorized' && completed.requestId === requestId
    );
  });
  return { ...intent, ...pending };
}

async function openAuthorization({
  address,
  baseUrl,
  signal,
  requireCurrent: requireCaller,
}: AuthorizationAccess) {
  const session = getWalletCoreSessionScope();
  const requireCurrent = () => {
    requireCaller();
    if (getWalletCoreSessionScope() !== session) throw scopeChanged();
  };
  requireCurrent();
  const { accountId, deviceId, sessionId } = session;
  if (!accountId || !deviceId || !sessionId) throw scopeChanged();
  const options = { baseUrl, signal, requireCurrent, privateBody: true };
  const addressId = await readVerifiedPelvastraWalletId(address, options);
  if (!addressId) throw scopeChanged();
  return {
    identity: { accountId, deviceId, sessionId, addressId, address },
    requireCurrent,
    ask: async (path: string, body: object) => {
      const answer = await authorizedRequest(`${PELVASTRA_API_ROOT}/${path}`, {
        ...options,
        method: 'POST',
        body,
      });
      requireCurrent();
      return answer;
    },
  };
}

function scopeChanged(): Error {
  return new Error('PELVASTRA_AUTHORIZATION_SCOPE_CHANGED');
}

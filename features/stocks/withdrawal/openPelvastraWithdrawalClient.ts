/*
 * Talks to the withdrawal endpoints for one wallet and keeps a marker of the withdrawal that has
 * been sent. `prepare` fetches a challenge for the terms, and the `create` it returns writes the
 * marker, sends the signed request and stores the answer. `query` refreshes the stored order, and
 * `clearTerminal` removes the marker once the withdrawal has ended. Access to the marker goes
 * through one shared queue, and requests check before and after that the session is still the one
 * the client was opened in.
 */
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { WalletCoreErrorCode } from '@/api/wallet-core/errorCode';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import { createQueue } from '@/platform/queue/createQueue';
import { isEvmAddress, isServerId, isShortCode } from '../launch/answerForms';
import { isProductionApi, PELVASTRA_API_ROOT } from '../launch/stockWallet';
import type { PelvastraWithdrawalRequest } from '../session/types';
import { readWithdrawalChallenge, type WithdrawalChallenge } from './readWithdrawalChallenge';
import { readWithdrawalEstimate, type WithdrawalEstimate } from './readWithdrawalEstimate';
import { readWithdrawalHistory, type WithdrawalHistoryPage } from './readWithdrawalHistory';
import type { StockWithdrawalHint } from './withdrawalHint';
import { openWithdrawalMarker, type PendingWithdrawal } from './withdrawalMarker';
import type { WithdrawalChainId } from './withdrawalNetworks';
import {
  invalidWithdrawal,
  readWithdrawalOrder,
  readWithdrawalTerms,
  stockWithdrawalOutcome,
  type WithdrawalOrder,
  type WithdrawalTerms,
} from './withdrawalRecords';

export interface PreparedWithdrawal extends WithdrawalChallenge {
  /**
   * Bound to the terms, challenge and checks of its `prepare` call, so only the signature is left
   * to give.
   */
  create: (signature: string) => Promise<WithdrawalOrder>;
}

export interface WithdrawalClient {
  chainId: WithdrawalChainId;
  /** The withdrawal that is under way, or has ended without the user having gone on. */
  pending: () => Promise<PendingWithdrawal | null>;
  history: (cursor?: string) => Promise<WithdrawalHistoryPage>;
  estimate: (
    hint: StockWithdrawalHint,
    quoted?: { pledgeAmount: string; blockchain: string },
  ) => Promise<WithdrawalEstimate>;
  /**
   * The given check runs again inside `create`, so it must stay valid to call until the request
   * has been sent.
   */
  prepare: (terms: WithdrawalTerms, requireSigningScope: () => void) => Promise<PreparedWithdrawal>;
  query: (requestNo: string) => Promise<WithdrawalOrder>;
  /** Makes room for another withdrawal. */
  clearTerminal: (order: WithdrawalOrder) => Promise<void>;
}

/** For all clients: a marker is never written between somebody's look at it and their own write. */
const writeJournal = createQueue();

/**
 * Payouts from the stock service to the wallet that its page signed in. A request that has left the
 * device is marked before, so that none is lost, and none made twice.
 */
export function openPelvastraWithdrawalClient(options: {
  baseUrl: string;
  wallet: PelvastraWithdrawalRequest['wallet'];
  requireCurrent: () => void;
}): WithdrawalClient {
  const { baseUrl, wallet } = options;
  const chainId = isProductionApi(baseUrl) ? '56' : '97';
  // Compared by identity later on: once the session scope is a different object, this client
  // refuses all further work.
  const session = getWalletCoreSessionScope();
  const requireCurrent = () => {
    options.requireCurrent();
    if (getWalletCoreSessionScope() !== session) {
      throw new Error('PELVASTRA_WITHDRAWAL_SCOPE_CHANGED');
    }
  };
  requireCurrent();
  const { accountId, deviceId, sessionId } = session;
  const isKnown = isEvmAddress(wallet.address) && [wallet.id, wallet.externalUid].every(isServerId);
  if (!accountId || !deviceId || !sessionId || !isKnown) throw invalidWithdrawal();
  const identity = { ...wallet, accountId, deviceId, sessionId };
  const marker = openWithdrawalMarker(
    { baseUrl, accountId, walletAddressId: wallet.id },
    requireCurrent,
  );
  // Queries still running, by request number. Callers asking for the same withdrawal at once share
  // one request and its result.
  const queries = new Map<string, Promise<WithdrawalOrder>>();

  const ask = async (
    step: string,
    fields: object,
    { check = requireCurrent, onDispatch }: { check?: () => void; onDispatch?: () => void } = {},
  ) => {
    const answer = await authorizedRequest(`${PELVASTRA_API_ROOT}/withdrawals/${step}`, {
      method: 'POST',
      baseUrl,
      body: { walletAddressId: wallet.id, ...fields },
      privateBody: true,
      requireCurrent: check,
      onDispatch,
    });
    // The answer may arrive after the session has changed. Only the client's own check is repeated
    // here, not the stricter `check` that guarded the sending.
    requireCurrent();
    return answer;
  };

  /** What the service says of a withdrawal is kept with its marker. */
  const remember = async (answer: unknown, requestNo: string) => {
    const order = readWithdrawalOrder(answer, requestNo);
    await writeJournal(async () => {
      const pending = await marker.read();
      const isSame = JSON.stringify(pending?.order) === JSON.stringify(order);
      // Writes only if the marker belongs to this request and the order has changed; answers about
      // older withdrawals leave it alone.
      if (!pending || pending.terms.partnerRequestNo !== requestNo || isSame) return;
      await marker.write({ ...pending, order });
    });
    requireCurrent();
    return order;
  };

  /** A request that the service never got, and takes no more, holds nothing up. */
  const forgetUnknown = (requestNo: string) =>
    writeJournal(async () => {
      const pending = await marker.read();
      // `create` refuses a challenge from the moment it expires, and the marker is dropped only
      // after it: with expiry at 1000, no sending from 1000, forgetting from 1001. A marker
      // without an expiry, or with an order, is kept.
      const isOver = pending?.expires !== undefined && pending.expires < clock.now();
      const isLost = isOver && !pending.order && pending.terms.partnerRequestNo === requestNo;
      if (isLost) await marker.remove();
    });

  const queryAnew = async (requestNo: string) => {
    try {
      return await remember(await ask('query', { partnerRequestNo: requestNo }), requestNo);
    } catch (error) {
      const isUnknown =
        error instanceof WalletCoreApiError && error.code === WalletCoreErrorCode.DataUndefined;
      // Other errors say nothing about whether the request arrived, so they leave the marker. The
      // error is thrown on in either case, and the caller can look at the marker again.
      if (isUnknown) await forgetUnknown(requestNo);
      throw error;
    }
  };

  const query = (requestNo: string) => {
    const running = queries.get(requestNo);
    if (running) return running;
    // Removed on success and failure alike, so that the next call asks the service anew.
    const asked = queryAnew(requestNo).finally(() => queries.delete(requestNo));
    queries.set(requestNo, asked);
    return asked;
  };

  const create = async (
    terms: WithdrawalTerms,
    challenge: WithdrawalChallenge,
    signature: string,
    check: () => void,
  ) => {
    check();
    let answer: Promise<unknown> | undefined;
    await writeJournal(async () => {
      // Looked up inside the queue, so two clients can't both find room and both send.
      if (challenge.expires <= clock.now() || (await marker.read())) throw queryRequired();
      // Time may have passed in the queue, so the scope is checked again just before the marker is
      // written.
      check();
      // Written before the sending: if the app stops in between, a marker remains from which the
      // withdrawal can be followed.
      await marker.write({ terms, expires: challenge.expires });
      let isSent = false;
      // Settles once the request leaves, not when its answer comes. The queue is thus held only
      // until then, and other work on the marker can go on during a slow answer.
      const sent = new Promise<void>((resolve, reject) => {
        const onDispatch = () => {
          isSent = true;
          resolve();
        };
        const fields = { ...terms, challengeId: challenge.id, signature };
        answer = ask('create', fields, { check, onDispatch });
        answer.then(() => resolve(), reject);
      });
      await sent.catch(async (error) => {
        // What never left the device can't have become a withdrawal.
        if (!isSent) await marker.remove();
        throw error;
      });
    });
    // Outside the queued step, because `remember` queues one of its own. If the answer fails, the
    // marker stays, and the withdrawal can still be queried.
    return remember(await answer, terms.partnerRequestNo);
  };

  return {
    chainId,
    // Queued as well, so a look waits for a `create` that is still writing its marker or sending.
    pending: () => writeJournal(marker.read),
    query: async (requestNo) => {
      if (!isShortCode(requestNo)) throw invalidWithdrawal();
      requireCurrent();
      return query(requestNo);
    },
    history: async (cursor) => {
      if (cursor && !isServerId(cursor)) throw invalidWithdrawal();
      return readWithdrawalHistory(await ask('history', cursor ? { cursor } : {}), chainId);
    },
    estimate: async (hint, quoted) => {
      const fields = hint.source === 'FUNDING' ? { ...hint, assetId: 'USDT' } : hint;
      return readWithdrawalEstimate(await ask('estimate', { ...fields, ...quoted }), hint, chainId);
    },
    prepare: async (agreed, requireSigningScope) => {
      const terms = readWithdrawalTerms(agreed);
      // A payout may go only to the wallet this client was opened for.
      if (terms.destinationAddressId !== wallet.id) throw invalidWithdrawal();
      const check = () => {
        requireCurrent();
        requireSigningScope();
      };
      check();
      // Refuses early, before the user is asked to sign; `create` repeats the look, since a marker
      // may have appeared by then.
      if (await writeJournal(marker.read)) throw queryRequired();
      const answer = await ask('challenge', terms, { check });
      const challenge = readWithdrawalChallenge(answer, terms, identity);
      check();
      return { ...challenge, create: (signature) => create(terms, challenge, signature, check) };
    },
    clearTerminal: async ({ partnerRequestNo }) => {
      // Asks the service again and doesn't rely on the status of the order passed in.
      const order = await query(partnerRequestNo);
      if (stockWithdrawalOutcome(order) === 'pending') throw invalidWithdrawal();
      await writeJournal(async () => {
        const pending = await marker.read();
        // The marker may have changed during the query. One that belongs to another withdrawal
        // must not be removed, so this throws.
        if (pending?.terms.partnerRequestNo !== partnerRequestNo) throw invalidWithdrawal();
        await marker.remove();
      });
    },
  };
}

/**
 * Raised when a marker is in the way or, in `create`, when the challenge has expired; in both
 * cases the new withdrawal hasn't been sent.
 */
function queryRequired(): Error {
  return new Error('PELVASTRA_WITHDRAWAL_QUERY_REQUIRED');
}

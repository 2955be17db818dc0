/*
 * Opens a session for one step of a deposit, whose functions post to the service and read its
 * answers strictly, those about one deposit against its draft. prepareDeposit first pins the
 * signed-in session and gets the service's id for the wallet, which then goes into each request.
 * Requests are checked against the current account again once their answer is there, so an answer
 * that comes after a change of account ends in an error. Reports of a payment check the session
 * alone and are repeated while the service doesn't know the transaction yet.
 */
import type { Hex } from 'viem';
import { authorizedRequest } from '@/api/wallet-core/authorizedRequest';
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import type { WalletAuthorizationScope } from '@/wallet/signing/walletAuthorization';
import { PELVASTRA_API_ROOT, readVerifiedPelvastraWalletId } from '../launch/stockWallet';
import { clearDepositDraft, saveDepositDraft } from './depositDrafts';
import type { DepositDraft, DepositOptions, DepositPayment } from './depositRecords';
import { readDepositOptions } from './readDepositOptions';
import { readDepositPayment, requireSameDeposit } from './readDepositPayment';

/** The account that deposits, for as long as nothing about it has changed. */
export type DepositScope = WalletAuthorizationScope;

export interface DepositSession {
  loadOptions: () => Promise<DepositOptions>;
  create: (draft: DepositDraft) => Promise<DepositPayment>;
  /** `forSigning` has the service hold the deposit for the payment that follows. */
  query: (draft: DepositDraft, forSigning?: boolean) => Promise<DepositPayment>;
  /** Tells the service of the payment; goes on after the sheet has closed. */
  reportBroadcast: (draft: DepositDraft, payment: DepositPayment, txHash: Hex) => Promise<void>;
  saveDraft: (draft: DepositDraft) => Promise<void>;
  clearDraft: (draft: DepositDraft) => Promise<void>;
}

/** The service learns of a transaction later than the node that took it. */
const REPORT_PAUSES_MS = [2000, 4000];
const NOT_YET = ['PELVASTRA_DEPOSIT_TX_PENDING', 'PELVASTRA_DEPOSIT_UPSTREAM'];

export function isNotYetKnown(error: unknown): boolean {
  return error instanceof WalletCoreApiError && NOT_YET.includes(error.message);
}

/** Opens the stock service's deposits for one step of the sheet. */
export async function prepareDeposit(scope: DepositScope): Promise<DepositSession> {
  const { baseUrl, address, userId } = scope;
  const session = getWalletCoreSessionScope();
  const requireSession = () => {
    // Compared by identity: another scope object counts as a change even if it belongs to the same
    // user.
    const isSame = getWalletCoreSessionScope() === session && session.accountId === userId;
    if (!isSame) throw new Error('PELVASTRA_DEPOSIT_SCOPE_CHANGED');
  };
  const requireCurrent = () => {
    scope.requireCurrent();
    requireSession();
  };
  requireCurrent();
  const walletAddressId = await readVerifiedPelvastraWalletId(address, { baseUrl, requireCurrent });
  // Stops before any deposit request, since each one has to carry this id.
  if (!walletAddressId) throw new Error('PELVASTRA_DEPOSIT_WALLET_UNVERIFIED');

  // The id is spread last, so no field of a step can replace it.
  const ask = async (step: string, fields: object = {}, check = requireCurrent) => {
    const answer = await authorizedRequest(`${PELVASTRA_API_ROOT}/deposit/${step}`, {
      method: 'POST',
      baseUrl,
      body: { ...fields, walletAddressId },
      privateBody: true,
      requireCurrent: check,
    });
    // The account may have changed while the answer was on its way.
    check();
    return answer;
  };
  const owner = { baseUrl, accountId: userId, address, requireCurrent };
  return {
    loadOptions: async () => readDepositOptions(await ask('options')),
    create: async (draft) => {
      const { partnerRequestNo, blockchain, amount, target } = draft;
      const answer = await ask('create', { partnerRequestNo, blockchain, amount, target });
      return readDepositPayment(answer, draft, address);
    },
    query: async (draft, forSigning = false) => {
      const { partnerRequestNo } = draft;
      const answer = await ask('query', { partnerRequestNo, ...(forSigning && { forSigning }) });
      return readDepositPayment(answer, draft, address);
    },
    reportBroadcast: async (draft, payment, txHash) => {
      const report = async () => {
        const fields = { intentNo: payment.intentNo, txHash };
        // Leaves out scope.requireCurrent, which would end the report as soon as the scope is no
        // longer current; a changed session still ends it.
        const answer = await ask('report-tx', fields, requireSession);
        const reported = readDepositPayment(answer, draft, address);
        // Compares fingerprints first, so a hash reported for some other transfer isn't taken as a
        // confirmation.
        requireSameDeposit(reported, payment);
        if (reported.txHash !== txHash) throw new Error('PELVASTRA_DEPOSIT_TX_MISMATCH');
      };
      // Makes up to three attempts: at once, 2 seconds after the first fails, and 4 seconds after
      // the second.
      for (const pause of REPORT_PAUSES_MS) {
        try {
          // The await matters: without it a rejection would bypass the catch and nothing would be
          // repeated.
          return await report();
        } catch (error) {
          if (!isNotYetKnown(error)) throw error;
        }
        await new Promise((resolve) => setTimeout(resolve, pause));
      }
      // Stands outside the try, so the caller gets the last error, even one that means "not yet".
      await report();
    },
    saveDraft: (draft) => saveDepositDraft(owner, draft),
    clearDraft: (draft) => clearDepositDraft(owner, draft),
  };
}

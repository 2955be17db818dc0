/*
 * Reads the service's answer about one deposit and builds the token transfer that pays it. The
 * answer has to be well formed, match the draft and wallet, and not contradict itself; otherwise
 * it throws the one invalid-response error. The order carries a fingerprint of the deposit's fixed
 * facts, by which requireSameDeposit compares a later answer with an earlier one.
 */
import { type Address, encodeFunctionData, erc20Abi, type Hex, keccak256, stringToHex } from 'viem';
import { isRecord } from '@/api/isRecord';
import { parsePayableAddress } from '@/wallet/order-payments/parsePayableAddress';
import { isShortCode } from '../launch/answerForms';
import { isFundAccount } from './depositHint';
import { type DepositDraft, type DepositPayment, FUND_ACCOUNT } from './depositRecords';
import { depositUnits, invalidDeposit } from './depositUnits';
import { readDepositNetwork } from './readDepositOptions';

const HASH = /^0x[\da-f]{64}$/;
const STATUS = /^[A-Z_]{1,48}$/;
/** These belong to deposits into securities accounts. */
const FOREIGN_STATUSES = ['CREDITED', 'ROUTING', 'ROUTED', 'ROUTED_PENDING_POOL', 'ROUTE_FAILED'];
const UNPAID_STATUSES = ['CREATED', 'EXPIRED', 'CANCELLED', 'VOIDED'];

/**
 * The service's word on one deposit, if it is the one that was asked for. The transaction that pays
 * it is derived here: the service names only the receiver.
 */
export function readDepositPayment(
  answer: unknown,
  draft: DepositDraft,
  walletAddress: string,
): DepositPayment {
  if (!isRecord(answer) || !isRecord(answer.intent)) throw invalidDeposit();
  const { intent } = answer;
  const network = readDepositNetwork(answer.network);
  const payer = requireAddress(walletAddress);
  const recipient = requireAddress(intent.toAddress);
  const { intentNo, expectedAmount, status, expireTime } = intent;
  const txHash = readHash(intent.txHash);
  const pendingTxHash = readHash(answer.pendingTxHash);
  // Text such as "1700000000000" becomes a number. Empty text stays as it is and other text that
  // isn't numeric becomes NaN; both fail the integer test below.
  const expiry = typeof expireTime === 'string' && expireTime ? Number(expireTime) : expireTime;
  const isSound =
    isShortCode(intentNo) &&
    typeof expectedAmount === 'string' &&
    typeof status === 'string' &&
    STATUS.test(status) &&
    Number.isSafeInteger(expiry) &&
    Number(expiry) > 0;
  if (!isSound) throw invalidDeposit();

  const units = depositUnits(expectedAmount, network.decimals);
  const minimum = depositUnits(network.minDepositAmount, network.decimals, { allowsZero: true });
  // Amounts are compared in units, so a typed "5" matches an answer of "5.00": with 6 decimals
  // both are 5000000. The recipient may be neither the payer nor the token contract, as such a
  // transfer wouldn't reach the service.
  const isAskedFor =
    requireAddress(answer.fromAddress) === payer &&
    recipient !== payer &&
    recipient !== network.tokenContract &&
    intent.assetId === 'USDT' &&
    intent.partnerRequestNo === draft.partnerRequestNo &&
    intent.blockchain === draft.blockchain &&
    network.blockchain === draft.blockchain &&
    isFundAccount(intent.target) &&
    units === depositUnits(draft.amount, network.decimals) &&
    units >= minimum;
  // Status and hashes have to agree: CREATED goes with no hash on the intent, though a pending one
  // may stand beside it, while CHAIN_CONFIRMED and TX_REVERTED need one. Once the intent has a
  // hash, its sender must be the payer.
  const isConsistent =
    !FOREIGN_STATUSES.includes(status) &&
    !(status === 'CREATED' && txHash) &&
    !(['CHAIN_CONFIRMED', 'TX_REVERTED'].includes(status) && !txHash) &&
    !(txHash && pendingTxHash && txHash !== pendingTxHash) &&
    !(txHash && requireAddress(intent.fromAddress) !== payer);
  if (!isAskedFor || !isConsistent) throw invalidDeposit();

  const transfer = { payer, recipient, units };
  const { chainId, tokenContract, decimals } = network;
  // Holds what stays the same through the life of a deposit; status, expiry and hashes are left
  // out because they change between answers. The order of the items is part of the fingerprint,
  // and units are text because JSON.stringify throws on a bigint.
  const identity = [
    intentNo,
    payer,
    recipient,
    chainId,
    tokenContract,
    units.toString(),
    FUND_ACCOUNT,
  ];
  // The hash on the intent goes before the pending one. The transaction is addressed to the token
  // contract with no coin value; the recipient and units stand in its data.
  return {
    network,
    recipient,
    intentNo,
    expireTime: Number(expiry),
    status,
    txHash: txHash ?? pendingTxHash,
    order: {
      amount: expectedAmount,
      decimals,
      intent: {
        requestId: draft.partnerRequestNo,
        chainId,
        from: payer,
        to: tokenContract,
        data: encodeTransfer(transfer),
        value: 0n,
        fingerprint: keccak256(stringToHex(JSON.stringify(identity))),
      },
    },
  };
}

/** Fails unless both answers are about one and the same transfer. */
export function requireSameDeposit(one: DepositPayment, other: DepositPayment): void {
  if (one.order.intent.fingerprint !== other.order.intent.fingerprint) throw invalidDeposit();
}

/** Whether nothing was, or will be, sent for a deposit. */
export function canDiscardDeposit(payment: DepositPayment, isSigned: boolean): boolean {
  // The payment's txHash includes a pending one, so a deposit with a transaction under way is kept
  // even while its status is CREATED.
  return !isSigned && !payment.txHash && UNPAID_STATUSES.includes(payment.status);
}

function encodeTransfer({ recipient, units }: { recipient: Address; units: bigint }): Hex {
  return encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args: [recipient, units] });
}

function requireAddress(value: unknown): Address {
  const address = parsePayableAddress(value);
  if (!address) throw invalidDeposit();
  return address;
}

function readHash(value: unknown): Hex | null {
  // Absent and empty both mean that there is no hash; anything else malformed fails the whole
  // answer instead of passing for unpaid.
  if (value === undefined || value === null || value === '') return null;
  if (typeof value !== 'string' || !HASH.test(value)) throw invalidDeposit();
  return value as Hex;
}

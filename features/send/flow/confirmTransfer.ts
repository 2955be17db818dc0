/*
 * Turns a confirmed transfer and a credential into a sent transaction. The key is opened first,
 * then the caller gets its last chance to stop, then a plan is built and executed, and the
 * follow-up work starts once there is a hash. A wrong password is a normal result, while other
 * failures before the hash are tracked and thrown on to the caller.
 */
import { annotateErrorStep } from '@/api/log/errorMeta';
import { networkToNetworkId } from '@/config/networkFamilies';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import { resolveTransferExecutionPlan } from '../rules/executionPlan';
import type { ConfirmedTransfer } from './confirmedTransfer';
import { executeTransferPlan, type SentTransfer } from './executeTransferPlan';
import { followTransfer } from './followTransfer';
import { resolveTransferSecret } from './transferSecret';

/** What the owner gave: a PIN or password to try, or the key that a fingerprint has opened. */
export type TransferCredential = { password: string } | { privateKey: string };

export type ConfirmTransferResult =
  { kind: 'submitted'; txHash: string } | { kind: 'invalid_password' };

interface ConfirmTransferSteps {
  enqueueTask: TaskManager['enqueueTask'];
  /** The last moment to stop: it comes after the key was opened, and stops the send by throwing. */
  onBeforeSubmit: () => void;
}

/**
 * Unlocks, signs and sends. Fails only while nothing was paid: once there is a hash the transfer
 * counts as submitted, whatever becomes of the work that follows.
 */
export async function confirmTransfer(
  transfer: ConfirmedTransfer,
  credential: TransferCredential,
  steps: ConfirmTransferSteps,
): Promise<ConfirmTransferResult> {
  trackStage(transfer, 'started');
  // Stays 'unknown' for a failure to open the key or a stop by onBeforeSubmit; from then on a
  // failure is tracked as 'broadcast_failed'.
  let reason = 'unknown';
  let sent: SentTransfer;
  try {
    const privateKey = await openKey(transfer, credential);
    // Null means that the password didn't open the key. It is returned, not thrown, so the caller
    // can ask again.
    if (privateKey === null) {
      trackStage(transfer, 'authorization_rejected', 'authorization_rejected');
      return { kind: 'invalid_password' };
    }
    steps.onBeforeSubmit();
    reason = 'broadcast_failed';
    sent = await submitTransfer(transfer, privateKey);
  } catch (error) {
    trackStage(transfer, 'failed', reason);
    throw error;
  }
  trackStage(transfer, 'submitted');
  // Stands outside the try, so that trouble in the follow-up is not tracked as a failed transfer.
  await followTransfer(transfer, sent, steps.enqueueTask);
  return { kind: 'submitted', txHash: sent.hash };
}

async function openKey({ fromAccount }: ConfirmedTransfer, credential: TransferCredential) {
  return 'privateKey' in credential
    ? credential.privateKey
    : resolveTransferSecret(fromAccount, credential.password);
}

async function submitTransfer(
  transfer: ConfirmedTransfer,
  privateKey: string,
): Promise<SentTransfer> {
  const { fromAccount, transferToken, feeResult } = transfer;
  // Built outside the try below: an error in the plan itself doesn't get the 'broadcast_tx' step.
  // The fee values are the ones the owner confirmed.
  const plan = resolveTransferExecutionPlan({
    network: transfer.network,
    is_native: Boolean(transferToken.is_native),
    contractAddress: transferToken.address,
    decimals: transferToken.decimals,
    fromAddress: fromAccount.address,
    toAddress: transfer.toAddress,
    sendAmount: transfer.sendAmount,
    estimatedGas: transfer.estimatedGas,
    approvedFee: feeResult.cost,
    gasPrice: feeResult.gasPrice,
    maxFeePerGas: feeResult.maxFeePerGas,
    maxPriorityFeePerGas: feeResult.maxPriorityFeePerGas,
  });
  try {
    // The await is needed; a bare return would let a rejection pass this catch without its step.
    return await executeTransferPlan({ address: fromAccount.address, privateKey }, plan);
  } catch (error) {
    annotateErrorStep(error, 'broadcast_tx');
    throw error;
  }
}

function trackStage({ network }: ConfirmedTransfer, stage: string, reason_code?: string): void {
  const chain_id = networkToNetworkId(network) ?? 'unknown';
  // Without a reason the reason_code key is left out altogether, not sent as undefined.
  const properties = { kind: 'transfer', chain_id, stage, ...(reason_code && { reason_code }) };
  trackClientEvent('transaction_action', properties, true);
}

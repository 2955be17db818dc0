/*
 * Pays SOL or SPL tokens from a private key. Both kinds of payment prepare a client and a signer,
 * have the transaction built, then share one step that signs and sends it. The signature returned
 * is computed locally and says that the payment was handed over, not that it succeeded on chain.
 */
import { base58 } from '@scure/base';
import { Keypair, SendTransactionError, type VersionedTransaction } from '@solana/web3.js';
import { devError } from '@/api/log/developmentLog';
import { createSolanaClient, type SolanaClient } from './client';
import { parseSolanaPrivateKey } from './keys';
import { buildTransferSolTransaction, buildTransferSplTransaction } from './transactions';

export interface SolTransfer {
  fromPrivateKey: string;
  toAddress: string;
  uiAmount: string;
  computeUnitLimit?: bigint;
  /** Prices of a compute unit in micro-lamports; the priority price is the one paid. */
  maxFeePerGas?: bigint;
  maxPriorityFeePerGas?: bigint;
  isMainnet?: boolean;
}

export interface SplTransfer extends SolTransfer {
  mintAddress: string;
  decimals: number;
}

export async function transferSol(transfer: SolTransfer): Promise<{ signature: string }> {
  const { client, signer, payment } = preparePayment(transfer);
  return signAndSend(client, signer, await buildTransferSolTransaction(payment));
}

export async function transferSplToken(transfer: SplTransfer): Promise<{ signature: string }> {
  const { client, signer, payment } = preparePayment(transfer);
  const { mintAddress, decimals } = transfer;
  // The token program isn't passed on, so the builder finds it from the mint.
  const transaction = await buildTransferSplTransaction({ ...payment, mintAddress, decimals });
  return signAndSend(client, signer, transaction);
}

function preparePayment(transfer: SolTransfer) {
  const { toAddress, uiAmount, computeUnitLimit, maxFeePerGas, maxPriorityFeePerGas } = transfer;
  const client = createSolanaClient(transfer.isMainnet);
  const signer = Keypair.fromSecretKey(parseSolanaPrivateKey(transfer.fromPrivateKey));
  // The sender's address comes from the key, so fee payer and signer are the same account. A
  // priority price of 0n counts as given; maxFeePerGas steps in only when there is none.
  const payment = {
    client,
    fromAddress: signer.publicKey.toBase58(),
    toAddress,
    uiAmount,
    computeUnitLimit,
    computeUnitPrice: maxPriorityFeePerGas ?? maxFeePerGas,
  };
  return { client, signer, payment };
}

async function signAndSend(
  client: SolanaClient,
  signer: Keypair,
  transaction: VersionedTransaction,
): Promise<{ signature: string }> {
  transaction.sign([signer]);
  // The first signature is the fee payer's and identifies the transaction on chain. It is read
  // before sending, so it's known even if no reply comes.
  const signature = base58.encode(transaction.signatures[0] ?? new Uint8Array());
  try {
    // Without the preflight the node doesn't simulate first, so a payment that fails on chain
    // still gets a signature here.
    await client.sendTransaction(transaction, {
      skipPreflight: true,
      preflightCommitment: 'confirmed',
    });
  } catch (error) {
    devError('Transfer failed:', error);
    // Without an answer the payment may be out; reported as failed it would be made twice.
    if (error instanceof SendTransactionError) throw error;
  }
  return { signature };
}

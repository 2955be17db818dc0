/*
 * Builds unsigned version 0 transactions that pay SOL or SPL tokens. Each builder converts the
 * amount to base units and prepares its own instructions; a shared last step puts the compute
 * budget in front, fetches a blockhash and makes the sender the fee payer. The caller has to sign
 * and send the result while that blockhash is still valid.
 */
import {
  createAssociatedTokenAccountIdempotentInstruction,
  createTransferCheckedInstruction,
  createTransferInstruction,
} from '@solana/spl-token';
import {
  ComputeBudgetProgram,
  PublicKey,
  SystemProgram,
  type TransactionInstruction,
  TransactionMessage,
  VersionedTransaction,
} from '@solana/web3.js';
import { toBaseUnits } from '@/wallet/baseUnits';
import { readTokenAccount, SOL_DECIMALS, tokenAccountAddress } from './balances';
import type { SolanaClient } from './client';
import { isToken2022Mint, tokenProgram } from './mints';

export interface ComputeBudget {
  computeUnitLimit?: bigint;
  /** Micro-lamports per compute unit. */
  computeUnitPrice?: bigint;
}

interface Payment extends ComputeBudget {
  client: SolanaClient;
  fromAddress: string;
  toAddress: string;
  uiAmount: string;
}

export interface SplPayment extends Payment {
  mintAddress: string;
  decimals: number;
  isToken2022?: boolean;
}

export async function buildTransferSolTransaction(payment: Payment): Promise<VersionedTransaction> {
  const transfer = SystemProgram.transfer({
    fromPubkey: new PublicKey(payment.fromAddress),
    toPubkey: new PublicKey(payment.toAddress),
    lamports: toBaseUnits(payment.uiAmount, SOL_DECIMALS),
  });
  return buildTransaction(payment, [transfer]);
}

/** Creates the recipient's token account on the way when there is none. */
export async function buildTransferSplTransaction(
  payment: SplPayment,
): Promise<VersionedTransaction> {
  const { client, fromAddress, toAddress, mintAddress, decimals } = payment;
  // Without the caller's word the mint's owner is looked up, and a mint of neither token program
  // rejects before anything is built.
  const isToken2022 = payment.isToken2022 ?? (await isToken2022Mint(payment));
  const program = tokenProgram(isToken2022);
  const [mint, sender] = [new PublicKey(mintAddress), new PublicKey(fromAddress)];
  const recipient = new PublicKey(toAddress);
  const source = tokenAccountAddress(mintAddress, fromAddress, isToken2022);
  const target = tokenAccountAddress(mintAddress, toAddress, isToken2022);
  const amount = toBaseUnits(payment.uiAmount, decimals);

  // One request reads both accounts, and the results come back in the order of the keys.
  const [targetAccount, recipientAccount] = await client.getMultipleAccountsInfo([
    target,
    recipient,
  ]);
  // A token account can own another one, but no wallet would ever look there.
  if (readTokenAccount(recipient, recipientAccount)) {
    throw new Error('SOLANA_RECIPIENT_IS_TOKEN_ACCOUNT');
  }
  const instructions: TransactionInstruction[] = [];
  // The sender pays for the new account. Should someone else create it before this transaction
  // lands, the idempotent instruction still succeeds.
  if (!targetAccount) {
    instructions.push(
      createAssociatedTokenAccountIdempotentInstruction(sender, target, recipient, mint, program),
    );
  }
  // Must come after the creation, since instructions run in order and the transfer needs the
  // target to exist. The checked form also names the mint and its decimals, so the chain refuses a
  // payment built with wrong decimals.
  instructions.push(
    isToken2022
      ? createTransferCheckedInstruction(
          source,
          mint,
          target,
          sender,
          amount,
          decimals,
          [],
          program,
        )
      : createTransferInstruction(source, target, sender, amount),
  );
  return buildTransaction(payment, instructions);
}

async function buildTransaction(
  { client, fromAddress, computeUnitLimit, computeUnitPrice }: Payment,
  instructions: TransactionInstruction[],
): Promise<VersionedTransaction> {
  const budget: TransactionInstruction[] = [];
  // Undefined and 0n both leave the instruction out, and the chain's default limit applies.
  if (computeUnitLimit) {
    budget.push(ComputeBudgetProgram.setComputeUnitLimit({ units: Number(computeUnitLimit) }));
  }
  if (computeUnitPrice) {
    budget.push(ComputeBudgetProgram.setComputeUnitPrice({ microLamports: computeUnitPrice }));
  }
  // Fetched after the account lookups, so they don't use up part of its short life.
  const { blockhash } = await client.getLatestBlockhash();
  const message = new TransactionMessage({
    payerKey: new PublicKey(fromAddress),
    recentBlockhash: blockhash,
    instructions: [...budget, ...instructions],
  });
  return new VersionedTransaction(message.compileToV0Message());
}

/*
 * Turns a payment request into a signed transaction and broadcasts it: check the key, gather
 * nonce, gas and prices, sign, send. It must run inside the send lock of the sender and chain,
 * because the nonce is read here and a parallel send could read the same one.
 */
import { type Address, type Hex, keccak256 } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient } from './client';
import { gasLimitWithHeadroom } from './gasLimit';
import { completeGasPrices, type EvmGasPrices } from './gasPrices';
import { parseEvmPrivateKey, privateKeyToEvmAddress } from './keys';
import { readEvmNonces } from './readEvmNonces';
import { sendSignedTransaction } from './sendSignedTransaction';
import type { SentEvmTransaction } from './sentTransactions';
import { signEvmTransaction } from './signTransaction';
import type { EvmSendTurn } from './withEvmSendLock';

export interface EvmTransactionRequest extends EvmGasPrices {
  privateKey: string;
  network: Network;
  /**
   * Has to belong to the key's address and to this chain; it is checked just before the broadcast.
   */
  turn: EvmSendTurn;
  to: Address;
  value: bigint;
  data?: Hex;
  /** An estimate without headroom; asked from the node when left out. */
  gas?: bigint;
}

/** Resolves as soon as the transaction may be on its way. */
export async function sendEvmTransaction(
  request: EvmTransactionRequest,
): Promise<SentEvmTransaction> {
  const { network, to, value, data } = request;
  const key = parseEvmPrivateKey(request.privateKey);
  const account = privateKeyToEvmAddress(request.privateKey) as Address | undefined;
  // Thrown before any request goes out.
  if (!key || !account) throw new Error('PRIVATE_KEY_INVALID');

  const client = await createEvmClient(network);
  const [{ next: nonce }, gas, prices] = await Promise.all([
    readEvmNonces(client, account),
    request.gas ?? client.estimateGas({ account, to, value, data }),
    completeGasPrices(client, network, request),
  ]);
  const signed = signEvmTransaction(key, {
    chainId: client.chain.id,
    nonce,
    gas: gasLimitWithHeadroom(gas),
    to,
    value,
    data,
    ...prices,
  });
  // A refusal throws. The outcome "unknown" is passed over, as the caller gets the hash to confirm
  // either way.
  await sendSignedTransaction(client, signed, request.turn);
  return { hash: keccak256(signed), nonce };
}

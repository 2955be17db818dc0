import { type Address, type Hex, keccak256 } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient, type EvmClient } from './client';
import { gasLimitWithHeadroom } from './gasLimit';
import { completeGasPrices, type EvmGasPrices } from './gasPrices';
import { isTransactionKnown } from './isTransactionKnown';
import { parseEvmPrivateKey, privateKeyToEvmAddress } from './keys';
import { sendSignedTransaction } from './sendSignedTransaction';
import { signEvmTransaction } from './signTransaction';

export interface EvmTransactionRequest extends EvmGasPrices {
  privateKey: string;
  network: Network;
  to: Address;
  value: bigint;
  data?: Hex;
  /** An estimate without headroom; asked from the node when left out. */
  gas?: bigint;
  /** What the sender has sent before and may still wait for a block. */
  sentBefore?: readonly SentEvmTransaction[];
}

export interface SentEvmTransaction {
  hash: Hex;
  /** The sender's transaction count that it uses up: nodes that never saw it can't tell. */
  nonce: number;
}

/** Resolves as soon as the transaction may be on its way. */
export async function sendEvmTransaction(
  request: EvmTransactionRequest,
): Promise<SentEvmTransaction> {
  const { network, to, value, data } = request;
  const key = parseEvmPrivateKey(request.privateKey);
  const account = privateKeyToEvmAddress(request.privateKey) as Address | undefined;
  if (!key || !account) throw new Error('PRIVATE_KEY_INVALID');

  const client = await createEvmClient(network);
  const [nonce, gas, prices] = await Promise.all([
    chooseNonce(client, account, request.sentBefore),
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
  await sendSignedTransaction(client, signed);
  return { hash: keccak256(signed), nonce };
}

/**
 * Some nodes don't count what waits in their pool: there a second payment would take the place of
 * the first one, which was reported as sent.
 */
async function chooseNonce(
  client: EvmClient,
  address: Address,
  sentBefore: readonly SentEvmTransaction[] = [],
): Promise<number> {
  let next = await client.getTransactionCount({ address, blockTag: 'pending' });
  const uncounted = sentBefore.filter(({ nonce }) => nonce >= next);
  const known = await Promise.all(uncounted.map(({ hash }) => isTransactionKnown(client, hash)));
  const taken = new Set(uncounted.filter((_, i) => known[i]).map(({ nonce }) => nonce));
  while (taken.has(next)) next += 1;
  return next;
}

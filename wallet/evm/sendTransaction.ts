import { type Address, BaseError, type Hex, keccak256, RpcRequestError } from 'viem';
import type { Network } from '@/config/network';
import { createEvmClient, type EvmClient } from './client';
import { gasLimitWithHeadroom } from './gasLimit';
import { completeGasPrices, type EvmGasPrices } from './gasPrices';
import { parseEvmPrivateKey, privateKeyToEvmAddress } from './keys';
import { signEvmTransaction } from './signTransaction';

export interface EvmTransactionRequest extends EvmGasPrices {
  privateKey: string;
  network: Network;
  to: Address;
  value: bigint;
  data?: Hex;
  /** An estimate without headroom; asked from the node when left out. */
  gas?: bigint;
}

/** Resolves to the hash as soon as the transaction may be on its way. */
export async function sendEvmTransaction(request: EvmTransactionRequest): Promise<Hex> {
  const { network, to, value, data } = request;
  const key = parseEvmPrivateKey(request.privateKey);
  const account = privateKeyToEvmAddress(request.privateKey) as Address | undefined;
  if (!key || !account) throw new Error('PRIVATE_KEY_INVALID');

  const client = await createEvmClient(network);
  const [nonce, gas, prices] = await Promise.all([
    client.getTransactionCount({ address: account, blockTag: 'pending' }),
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
  await broadcast(client, signed);
  return keccak256(signed);
}

/**
 * Fails only when the node refuses the transaction. After anything else it may be on its way, and a
 * payment reported as failed invites a second one: its confirmation decides.
 */
async function broadcast(client: EvmClient, signed: Hex): Promise<void> {
  try {
    await client.sendRawTransaction({ serializedTransaction: signed });
  } catch (error) {
    const refusal = findRefusal(error);
    if (!refusal || /already known|known transaction/i.test(refusal.details)) return;
    if (!(await isKnown(client, keccak256(signed)))) throw error;
  }
}

/** What the node answered, when it did answer. */
function findRefusal(error: unknown): RpcRequestError | undefined {
  const answer = error instanceof BaseError && error.walk((e) => e instanceof RpcRequestError);
  return answer instanceof RpcRequestError ? answer : undefined;
}

function isKnown(client: EvmClient, hash: Hex): Promise<boolean> {
  return client.getTransaction({ hash }).then(
    () => true,
    () => false,
  );
}

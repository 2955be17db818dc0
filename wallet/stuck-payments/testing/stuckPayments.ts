/*
 * Sets up a test world in which payments stay unmined, so that replacing them can be tried from
 * end to end. Shared stores are reset, a local chain starts with automatic mining off, and a
 * wallet is made from the sender's private key. One HTTP handler then serves both the chain's node
 * and the order services, telling them apart by URL. Tests send a payment, replace it under the
 * send lock, mine, and look at the recipient's balance.
 */
import { type Hex, keccak256, type TransactionSerializable } from 'viem';
import { success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import { Network, WalletType } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { parseEvmPrivateKey } from '@/wallet/evm/keys';
import { signEvmTransaction } from '@/wallet/evm/signTransaction';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from '@/wallet/evm/testing/testChain';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import type { EvmRecoveryScope } from '../recoveryScope';
import {
  type EvmRecoveryRequest,
  signAndBroadcastEvmRecovery,
} from '../signAndBroadcastEvmRecovery';

export const GWEI = 10n ** 9n;
export const PIN = { kind: 'pin', credential: '123456' } as const;
/**
 * The chain, the wallet, the scope and the chain id of payments all follow this one value.
 */
const network = Network.BSC;

/**
 * Its baseUrl also decides in answer() which requests go to the services. The scope made below has
 * no funding, so a test that needs it adds it.
 */
export const FUNDING = { baseUrl: getAppApiBaseUrl(), userId: 7, accessToken: 'token' };

/** Calldata that names itself the payment of an order. */
export const paymentOf = (kind: number): Hex =>
  `0xa9059cbb${'00'.repeat(64)}5a414e5450415901${kind.toString(16).padStart(2, '0')}${'ab'.repeat(16)}`;

/** A chain that mines only when told to, and a wallet whose payments wait in its pool. */
export async function startStuckPayments() {
  resetHttp();
  resetKeyValue();
  resetSecureStore();
  await resetDatabase();
  const chain = await startTestChain(network);
  // With automatic mining on, a payment would be mined as it arrives and nothing would be left to
  // replace.
  await chain.request('evm_setAutomine', false);
  const { id: walletId } = await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: SENDER.privateKey,
    privateKeyNetwork: network,
    security: { type: 'pin', pin: PIN.credential },
  });
  // Takes the first account, which relies on the database reset above.
  const [account] = await db.select().from(walletAccounts);
  const scope: EvmRecoveryScope = {
    walletId,
    accountId: account?.id ?? '',
    address: SENDER.address,
    network,
    // This scope never goes stale; a test of that case puts in a function that throws.
    requireCurrent: () => {},
  };
  // Returned as well as installed, so that a test can wrap it and change single answers.
  const handle = (url: string, init: RequestInit) => answer(chain, url, String(init.body));
  setHttpHandler(handle);
  return {
    chain,
    scope,
    handle,
    /** One payment that no block takes yet. */
    pay: (change?: Partial<TransactionSerializable>) => pay(chain, change),
    mine: () => chain.request('evm_mine'),
    // The recipient's balance in wei. It equals the number of mined payments while each sends the
    // default 1 wei and the balance starts at zero: two mined payments give 2n.
    countPayments: async () => BigInt((await chain.request('eth_getBalance', RECIPIENT)) as Hex),
  };
}

/** Signs and sends a quoted replacement, with nothing else at work for the address. */
export function replaceAlone(request: Omit<EvmRecoveryRequest, 'turn'>) {
  return withEvmSendLock(request.scope, (turn) =>
    signAndBroadcastEvmRecovery({ ...request, turn }),
  );
}

export type StuckPayments = Awaited<ReturnType<typeof startStuckPayments>>;

/**
 * Fields in the change win over the defaults, the nonce included.
 */
export async function pay(
  chain: TestChain,
  change: Partial<TransactionSerializable> = {},
): Promise<Hex> {
  const key = parseEvmPrivateKey(SENDER.privateKey);
  if (!key) throw new Error('NO_KEY');
  // Counts mined transactions only. Two calls without a block between them get the same nonce and
  // compete; to queue a second payment, pass its nonce in the change.
  const nonce = Number(await chain.request('eth_getTransactionCount', SENDER.address, 'latest'));
  const transaction = {
    type: 'legacy',
    chainId: NetworkConfigs[network].chainId,
    nonce,
    gas: 60_000n,
    gasPrice: 2n * GWEI,
    to: RECIPIENT,
    value: 1n,
    ...change,
  } as TransactionSerializable;
  const signed = signEvmTransaction(key, transaction);
  return (await chain.request('eth_sendRawTransaction', signed)) as Hex;
}

/** The chain's node, and services that follow no order but take every replacement. */
function answer(chain: TestChain, url: string, body: string): Promise<Response> | Response {
  // Any URL outside the services' base is taken for a call to the node.
  if (!url.startsWith(FUNDING.baseUrl)) return chain.handle(body);
  if (!url.endsWith('/replacements'))
    return success({ items: [], replacements: [], hasMore: false });
  // Hashed from the bytes in the request, so the reply names the very replacement that was
  // reported.
  const txHash = keccak256(JSON.parse(body).rawTransaction);
  return success({ txHash, orderNo: 'order-1', transferNo: 'transfer-1' });
}

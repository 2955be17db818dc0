/*
 * Builds the world that payment tests run in: a local chain with a USDT contract, one funded PIN
 * wallet, and a way to cut the app off at a chosen moment. HTTP requests pass through `outside`
 * throughout, and secure store reads and writes do so while `interrupt` runs. `outside` logs each
 * finished call in `calls`, and the length of that log decides when the interruption strikes. All
 * state sits in the closure of one `startPayingWallet` call, so interrupted runs must follow one
 * another, never overlap.
 */
import { type Address, encodeFunctionData, type Hex, hexToBigInt, parseAbi } from 'viem';
import { getAppApiBaseUrl } from '@/config/environment';
import { Network, WalletType } from '@/config/network';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { compileContracts } from '@/wallet/evm/testing/compileContracts';
import { RECIPIENT, SENDER, startTestChain } from '@/wallet/evm/testing/testChain';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';

export const USDT = '0x55d398326f99059fF775485246999027B3197955';
export const PIN = { kind: 'pin', credential: '123456' } as const;
export const BSC_ID = 56;

const ABI = parseAbi([
  'function mint(address owner, uint256 amount)',
  'function balanceOf(address owner) view returns (uint256)',
]);

type HttpHandler = (url: string, init: RequestInit) => Promise<Response>;

/** What befalls the app while it waits for something outside itself. */
export type Interruption =
  /** It ends: what it waits for still happens, but it never learns of it. */
  | 'ended'
  /** Its scope goes stale. */
  | 'left';

/** BSC with its USDT, and a PIN wallet that holds some; `answer` serves all but the chain. */
export async function startPayingWallet(answer?: HttpHandler, funds = 1000n) {
  resetHttp();
  resetKeyValue();
  resetSecureStore();
  await resetDatabase();
  const chain = await startTestChain(Network.BSC);
  // Puts the token's code at the USDT address itself. This has to precede the mint, because a
  // transaction to an address without code would credit nobody.
  await chain.request('hardhat_setCode', USDT, compileContracts()('Token'));
  // `funds` counts whole tokens of 18 decimals: 1000n mints 10^21 base units.
  const mint = [SENDER.address as Address, funds * 10n ** 18n] as const;
  const data = encodeFunctionData({ abi: ABI, functionName: 'mint', args: mint });
  await chain.request('eth_sendTransaction', { from: SENDER.address, to: USDT, data });
  const { id: walletId } = await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: SENDER.privateKey,
    privateKeyNetwork: Network.BSC,
    security: { type: 'pin', pin: PIN.credential },
  });
  const [account] = await db.select().from(walletAccounts);

  let interruption: { kind: Interruption; wait: number } | null = null;
  let calls: string[] = [];
  // The wait numbered `wait` counts as reached once that many calls have finished. With `wait` 2,
  // the first call passes and the second one triggers the interruption.
  const isInterrupted = () => interruption !== null && calls.length >= interruption.wait;
  const requireAlive = () => {
    if (isInterrupted() && interruption?.kind === 'ended') throw new Error('ENDED');
  };
  /** Whatever leaves the app's process goes through here. */
  const outside = async <Result>(name: string, call: () => Promise<Result>): Promise<Result> => {
    // An ended app starts nothing more: the call is refused before it has any effect.
    requireAlive();
    // The call takes effect before the second check, so an app that ends here has still sent its
    // request or written its item. A call that throws is not logged and does not count as a wait.
    const result = await call();
    calls.push(name);
    requireAlive();
    return result;
  };
  setHttpHandler((url, init) =>
    outside('request', () =>
      answer && url.startsWith(getAppApiBaseUrl())
        ? answer(url, init)
        : chain.handle(String(init.body)),
    ),
  );
  const { get, set } = secureStore;

  return {
    chain,
    outside,
    scope: {
      baseUrl: getAppApiBaseUrl(),
      userId: 7,
      accessToken: 'token',
      walletId,
      accountId: account?.id ?? '',
      address: SENDER.address.toLowerCase(),
      // Both kinds of interruption make this throw, but after 'left' the calls through `outside`
      // still go on.
      requireCurrent: () => {
        if (isInterrupted()) throw new Error('SCOPE_CHANGED');
      },
    },
    /**
     * Interrupts the work during its wait number `wait`. Gives what it was waiting for and what it
     * still did afterwards; null when it never waited that often.
     */
    interrupt: async (kind: Interruption, wait: number, work: () => Promise<unknown>) => {
      interruption = { kind, wait };
      // Forgets the calls of the setup and of earlier runs, so that waits are counted from the
      // start of `work`.
      calls = [];
      // The spies call the `get` and `set` picked out earlier; going through `secureStore` here
      // would lead back into the spies.
      const spies = [
        jest
          .spyOn(secureStore, 'get')
          .mockImplementation((...item) => outside('read', () => get(...item))),
        jest
          .spyOn(secureStore, 'set')
          .mockImplementation((...item) => outside('write', () => set(...item))),
      ];
      // An interrupted `work` is expected to reject. Other errors are dropped as well, so a test
      // has to look at the outcome.
      await work().catch(() => undefined);
      // With `wait` 2 and the calls read, request, write, `during` is 'request' and `afterwards`
      // is ['write'].
      const outcome = isInterrupted()
        ? { during: calls[wait - 1], afterwards: calls.slice(wait) }
        : null;
      for (const spy of spies) spy.mockRestore();
      interruption = null;
      return outcome;
    },
    /** In base units. */
    tokensOf: async (owner: Address): Promise<bigint> => {
      const call = encodeFunctionData({ abi: ABI, functionName: 'balanceOf', args: [owner] });
      return hexToBigInt((await chain.request('eth_call', { to: USDT, data: call })) as Hex);
    },
    /** Uses up the wallet's next nonce. */
    payElsewhere: () =>
      chain.request('eth_sendTransaction', { from: SENDER.address, to: RECIPIENT, value: '0x1' }),
    // Includes transactions that no block holds yet, and the mint of the setup, so compare it with
    // an earlier count.
    countSent: async (): Promise<number> =>
      Number(await chain.request('eth_getTransactionCount', SENDER.address, 'pending')),
  };
}

export type PayingWallet = Awaited<ReturnType<typeof startPayingWallet>>;

/*
 * Runs batch refreshes and single updates of balances, against a local test chain for EVM and
 * against a canned response for Pi, then checks what landed in the database and, in one case, in
 * the cache. HTTP goes through a replaceable handler and is logged in httpRequests, so the tests
 * can count requests as well as compare balances. A test calls hold before it refreshes, because
 * hold creates the token and holding rows that the refresh works on.
 */
import { eq } from 'drizzle-orm';
import { Network, WalletType } from '@/config/network';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { db } from '@/wallet/db/database';
import type { TokenRow, WalletAccountRow } from '@/wallet/db/schema';
import { tokens, walletAccounts, walletTokens } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { MULTICALL_ADDRESS } from '@/wallet/evm/chain';
import { compileContracts } from '@/wallet/evm/testing/compileContracts';
import { SENDER, startTestChain, type TestChain } from '@/wallet/evm/testing/testChain';
import { batchRefreshAccountBalances } from './batchRefreshAccountBalances';
import { updateTokenBalance } from './updateTokenBalance';

const TOKEN = '0x00000000000000000000000000000000000000aa';
const BROKEN = '0x00000000000000000000000000000000000000bb';
const EMPTY = '0x00000000000000000000000000000000000000cc';

let codeOf: (name: string) => string;
let chain: TestChain;
let account: WalletAccountRow;

beforeAll(() => {
  codeOf = compileContracts();
});

beforeEach(async () => {
  await resetDatabase();
  // Outer hooks run before those of a describe block, so the handler that the EVM tests set is not
  // wiped by this reset.
  resetHttp();
  account = await addAccount(SENDER.address);
});

describe('on an EVM network', () => {
  beforeEach(async () => {
    chain = await startTestChain(Network.BSC);
    setHttpHandler((_url, init) => chain.handle(String(init.body)));
    // Code is put straight at fixed addresses, with no deployment. These direct requests to the
    // chain are not logged in httpRequests: the first test makes about a hundred of them and still
    // expects a count of one.
    await chain.request('hardhat_setCode', MULTICALL_ADDRESS, codeOf('Multicall'));
    await chain.request('hardhat_setCode', TOKEN, codeOf('Token'));
    await chain.request('hardhat_setCode', BROKEN, codeOf('EarlyToken'));
    // Has to follow the token's code, since a transaction to an address without code would mint
    // nothing. With 6 decimals the amount reads as 2.5.
    await mint(2_500_000);
    // Set after the mint, so that a fee for that transaction can't lower it. The hex value is
    // 10^18 base units, which is the '1' that the first test expects of the coin.
    await chain.request('hardhat_setBalance', SENDER.address, '0xde0b6b3a7640000');
  });

  test('a hundred tokens take one request and are stored and shown', async () => {
    // The decimal digits of 4096 to 4194 are used as hex digits, which gives 99 distinct
    // addresses. TOKEN makes it a hundred, and the coin comes on top.
    const others = Array.from(
      { length: 99 },
      (_, i) => `0x${(i + 4096).toString().padStart(40, '0')}`,
    );
    for (const address of others) {
      await chain.request('hardhat_setCode', address, codeOf('Token'));
    }
    const rows = await hold([
      { id: 'coin', address: 'NATIVE', is_native: 1 },
      ...others.map((address) => ({ id: address, address })),
      { id: 'last', address: TOKEN, decimals: 6 },
    ]);
    await batchRefreshAccountBalances(account, rows, Network.BSC);
    expect(httpRequests).toHaveLength(1);
    const stored = await storedBalances();
    expect(stored).toMatchObject({ coin: '1', [others[0] ?? '']: '0', last: '2.5' });
    expect(shownBalances()).toEqual(stored);
  });

  test('a token that hides its balances is asked once and never fails a refresh', async () => {
    const rows = await hold([
      { id: 'broken', address: BROKEN, ui_balance: '7' },
      { id: 'foreign', address: 'So11111111111111111111111111111111111111112' },
      { id: 'good', address: TOKEN, decimals: 6 },
    ]);
    await batchRefreshAccountBalances(account, rows, Network.BSC);
    // The broken token keeps its old 7 and the foreign address its null. Neither counts as a
    // failure, so the refresh resolves.
    expect(await storedBalances()).toEqual({ broken: '7', foreign: null, good: '2.5' });

    // Empties the imported array in place, so that the next count covers the second refresh alone.
    httpRequests.length = 0;
    await batchRefreshAccountBalances(account, rows, Network.BSC);
    expect(httpRequests).toHaveLength(1);
    const [broken] = rows;
    // The single read and the batch share one memory of broken tokens, so this call gives nothing
    // and sends no further request.
    expect(broken && (await updateTokenBalance(broken, account))).toBeUndefined();
    expect(httpRequests).toHaveLength(1);
  });

  test('a token that fails is reported after the others are stored', async () => {
    // No code is ever set at EMPTY, so its read fails without a revert. Such a token is not taken
    // for a broken one: its error is thrown, but only once the good balance is stored.
    const rows = await hold([
      { id: 'empty', address: EMPTY },
      { id: 'good', address: TOKEN, decimals: 6 },
    ]);
    await expect(batchRefreshAccountBalances(account, rows, Network.BSC)).rejects.toThrow(
      /returned no data/,
    );
    expect(await storedBalances()).toEqual({ empty: null, good: '2.5' });
  });

  test('an unreachable node fails the refresh and leaves what is stored', async () => {
    const rows = await hold([{ id: 'good', address: TOKEN, ui_balance: '3' }]);
    // The message mentions both balanceOf and a revert, which alone would pass for a broken token.
    // Being a connectivity failure must win, or an outage would silence the token for the rest of
    // the process.
    setHttpHandler(() => {
      throw new TypeError('Failed to fetch: balanceOf reverted');
    });
    await expect(batchRefreshAccountBalances(account, rows, Network.BSC)).rejects.toThrow();
    const [good] = rows;
    await expect(good && updateTokenBalance(good, account)).rejects.toThrow();
    expect(await storedBalances()).toEqual({ good: '3' });

    setHttpHandler((_url, init) => chain.handle(String(init.body)));
    await batchRefreshAccountBalances(account, rows, Network.BSC);
    // A fresh value proves that the outage did not mark the token as broken. Decimals fall back to
    // 18 here, so the same 2,500,000 units read as 0.0000000000025.
    expect(await storedBalances()).toEqual({ good: '0.0000000000025' });
  });
});

test('a Pi account is read once for all its assets', async () => {
  const issuer = `G${'A'.repeat(55)}`;
  const entry = { asset_type: 'credit_alphanum4', asset_code: 'TST', asset_issuer: issuer };
  // The response lists the asset before the coin, while the tokens below start with the coin, so
  // balances must be matched by asset and not by position. The expected texts also show that
  // trailing zeros are dropped.
  setHttpHandler(() =>
    Response.json({
      sequence: '1',
      subentry_count: 1,
      balances: [
        { ...entry, balance: '12.5000000' },
        { asset_type: 'native', balance: '3.0000000' },
      ],
    }),
  );
  const network = Network.PI;
  const rows = await hold([
    { id: 'pi', network, address: 'NATIVE', is_native: 1, decimals: 7 },
    { id: 'asset', network, address: `TST:${issuer}`, decimals: 7 },
    { id: 'unreadable', network, address: '' },
  ]);
  await batchRefreshAccountBalances(account, rows, network);
  expect(httpRequests).toHaveLength(1);
  expect(await storedBalances()).toEqual({ pi: '3', asset: '12.5', unreadable: null });
});

/**
 * Builds the call data by hand: the selector, then the address and the amount, each padded on the
 * left to a 32-byte word of 64 hex digits. The amount 2,500,000 becomes 2625a0 behind 58 zeros.
 */
async function mint(amount: number): Promise<void> {
  const words = [SENDER.address.slice(2), amount.toString(16)].map((word) =>
    word.padStart(64, '0'),
  );
  await chain.request('eth_sendTransaction', {
    from: SENDER.address,
    to: TOKEN,
    data: `0x40c10f19${words.join('')}`,
  });
}

/**
 * The refreshes use only the account's id and address and get their network from elsewhere, so
 * this row serves the BSC and Pi tests as well.
 */
async function addAccount(address: string): Promise<WalletAccountRow> {
  const [row] = await db
    .insert(walletAccounts)
    .values({
      id: 'a',
      name: 'Account 1',
      wallet_id: 'w',
      wallet_type: WalletType.HD,
      network: Network.ETHEREUM,
      address,
      created_at: 1,
    })
    .returning();
  if (!row) throw new Error('NO_ACCOUNT');
  return row;
}

/** Rows of tokens that the account holds, in the database and in the cache. */
async function hold(
  held: (Partial<TokenRow> & { id: string; ui_balance?: string })[],
): Promise<TokenRow[]> {
  for (const { ui_balance, ...token } of held) {
    // Defaults for a row; the spread of token in the insert comes last, so whatever a test states
    // wins over them.
    const fields = { network: Network.BSC, name: token.id, symbol: token.id, decimals: 18 };
    const address = token.address ?? '';
    await db.insert(tokens).values({ ...fields, address, created_at: 1, ...token });
    await db.insert(walletTokens).values({
      id: `a:${token.id}`,
      wallet_id: 'w',
      wallet_account_id: 'a',
      token_id: token.id,
      ui_balance,
      created_at: 1,
    });
  }
  // The cache starts out equal to the database, so a later difference can only come from the
  // refresh.
  useWalletCacheStore.getState().setWalletTokens(await readHoldings());
  const rows = await db.select().from(tokens);
  // A select without an order promises none, so the rows are put back in the order of held. Tests
  // that take the first row rely on this.
  return held.flatMap(({ id }) => rows.filter((row) => row.id === id));
}

function readHoldings() {
  return db.select().from(walletTokens).where(eq(walletTokens.wallet_account_id, 'a'));
}

const byToken = (holdings: { token_id: string; ui_balance: string | null }[]) =>
  Object.fromEntries(holdings.map(({ token_id, ui_balance }) => [token_id, ui_balance]));

const storedBalances = async () => byToken(await readHoldings());
const shownBalances = () => byToken(useWalletCacheStore.getState().walletTokens);

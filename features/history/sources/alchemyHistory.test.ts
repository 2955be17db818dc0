import { type Call, refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { Network } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { fetchAlchemyTokenTransactions, fetchAlchemyTransactions } from './alchemyHistory';

type Fields = Record<string, unknown>;
type Answer = (query: Fields) => Fields | 'down';

const OWNER = `0x${'aa'.repeat(20)}`;
const OTHER = `0x${'bb'.repeat(20)}`;
const TOKEN = `0x${'cc'.repeat(20)}`;
const hash = (block: number) => `0x${block.toString(16).padStart(64, '0')}`;

let asked: Fields[];
let answer: Answer;

beforeEach(() => {
  asked = [];
  startBackend().on('/wallet-app/v1/chain/history-page', ({ body }: Call) => {
    const query = JSON.parse(body);
    asked.push(query);
    const data = answer(query);
    return data === 'down' ? refusal(500, 'down', 500) : success(data);
  });
});

function transfer(block: number, from: string, to: string | null, changes: Fields = {}): Fields {
  return {
    hash: hash(block),
    from,
    to,
    category: 'external',
    blockNum: `0x${block.toString(16)}`,
    rawContract: { address: null, value: '0x10' },
    metadata: { blockTimestamp: '2026-01-02T03:04:05Z' },
    ...changes,
  };
}

function tokenTransfer(changes: Fields = {}): Fields {
  return transfer(7, OWNER, OTHER, {
    category: 'erc20',
    rawContract: { address: TOKEN.toUpperCase().replace('0X', '0x'), value: '16' },
    uniqueId: `${hash(7)}:log:3`,
    ...changes,
  });
}

/** Two pages sent, one received, and a transfer to oneself in both directions. */
const history: Answer = ({ direction, cursor }) => {
  if (cursor === 'second') return { transfers: [transfer(1, OWNER, OTHER)] };
  const self = transfer(5, OWNER, OWNER);
  if (direction === 'toAddress') return { transfers: [transfer(8, OTHER, OWNER), self] };
  return { transfers: [transfer(9, OWNER, null), self], pageKey: 'second' };
};

const readPage = (page: number) =>
  fetchAlchemyTransactions(Network.BSC, OWNER.toUpperCase().replace('0X', '0x'), page);

test('both directions make one list, and only the unfinished one is asked again', async () => {
  answer = history;
  const first = await readPage(1);
  expect(first.items.map(({ blockNumber }) => blockNumber)).toEqual(['9', '8', '5']);
  expect(first.items[0]).toMatchObject({ toAddress: '', value: '16', fromAddress: OWNER });
  expect(first).toMatchObject({ totalPages: 2, totalItems: 3 });
  asked = [];
  expect(await readPage(2)).toMatchObject({ totalPages: 2, totalItems: 4 });
  expect(asked).toEqual([
    expect.objectContaining({ direction: 'fromAddress', cursor: 'second', chainId: '56' }),
  ]);
});

test('one silent direction leaves a usable first page with a warning and nothing after it', async () => {
  answer = (query) => (query.direction === 'toAddress' ? 'down' : history(query));
  const found = await readPage(1);
  expect(found).toMatchObject({ totalPages: 1, warning: { message: 'History is incomplete' } });
  expect(found.items).toHaveLength(2);
  await expect(readPage(2)).rejects.toThrow('pagination expired');
});

test('a later page fails whole, and can be read again until its session ends', async () => {
  answer = history;
  await readPage(1);
  answer = () => 'down';
  await expect(readPage(2)).rejects.toThrow('Indexed history request failed');
  answer = history;
  expect((await readPage(2)).items).toHaveLength(1);
  advanceClock(300_000);
  await expect(readPage(2)).rejects.toThrow('pagination expired');
});

test('callers of the same page share one read; a newer first page voids an older read', async () => {
  answer = history;
  await Promise.all([readPage(1), readPage(1)]);
  expect(asked).toHaveLength(2);
  const second = readPage(2);
  await readPage(1);
  await expect(second).rejects.toThrow('pagination expired');
});

test.each<[string, Fields]>([
  ['token filter mismatch', { rawContract: { address: OTHER, value: '1' } }],
  ['address filter mismatch', { from: OTHER }],
  ['invalid response', { uniqueId: `${hash(8)}:log:3` }],
  ['invalid response', { to: null }],
  ['invalid response', { rawContract: { address: TOKEN, value: '1.5' } }],
  ['invalid response', { metadata: { blockTimestamp: 'yesterday' } }],
])('a wrong transfer fails its direction: %s %j', async (message, changes) => {
  answer = ({ direction }) => ({
    transfers: direction === 'fromAddress' ? [tokenTransfer(changes)] : [],
  });
  const { items, warning } = await fetchAlchemyTokenTransactions(Network.BSC, OWNER, TOKEN, 1);
  expect(items).toEqual([]);
  expect(warning?.cause).toEqual([new Error(`Alchemy history: ${message}`)]);
});

test('a page key that leads in a circle is refused', async () => {
  answer = () => ({ transfers: [], pageKey: 'same' });
  await readPage(1);
  await expect(readPage(2)).rejects.toThrow('invalid response');
});

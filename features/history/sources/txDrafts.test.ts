/*
 * Follows items of history services through the mappers in `txDrafts` and on to finished rows, and
 * checks which tokens a whole history asks for. Two sample items, one native and one of a token,
 * share a hash and a second in time; the tests change single fields of them. The last test fills
 * the wallet cache store instead, because the token choice reads its accounts and holdings from
 * there.
 */
import { Network, TxStatus } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { AssetTokenRow, TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { accountRow } from '@/wallet/session/testing/rows';
import { finalizeTxDrafts } from './finalizeTxDrafts';
import { mapNativeQnTxToDraft, mapTokenQnTxToDrafts } from './txDrafts';
import type { NativeQnTx, TokenQnTx } from './types';
import { resolveVisibleErc20TokensForHistory } from './visibleErc20Tokens';

/**
 * In upper case, while the first test passes the wallet as '0xaa', so a direction of 'outgoing'
 * depends on comparing addresses without regard to case.
 */
const OWNER = '0xAA';
const META = { localTokenId: 'usdt', tokenSymbol: 'USDT', tokenDecimals: 6 };

/**
 * The space after the hash, the fraction of a second and the capital in 'Failed' must all be gone
 * or ignored in the draft.
 */
const native: NativeQnTx = {
  transactionHash: '0xAB ',
  blockNumber: '12',
  blockTimestamp: '2026-01-02T03:04:05.900Z',
  transactionIndex: 0,
  fromAddress: OWNER,
  toAddress: '0xBB',
  value: '1500000000000000000',
  status: 'Failed',
};
const token: TokenQnTx = {
  transactionHash: '0xAB',
  blockNumber: '12',
  timestamp: '2026-01-02T03:04:05Z',
  fromAddress: '0xBB',
  toAddress: OWNER,
  logIndex: 4,
  sentTokenContractAddress: '0xC1',
  sentAmount: '2500000',
};

test('a transaction becomes a draft in whole coins', () => {
  expect(mapNativeQnTxToDraft(native, Network.ETHEREUM, '0xaa')).toMatchObject({
    tx_hash: '0xab',
    to_address: '0xbb',
    value: '1500000000000000000',
    block_timestamp: 1_767_323_045,
    status: TxStatus.FAILED,
    ext: {
      source: 'quicknode',
      direction: 'outgoing',
      blockNumber: 12,
      type: 'token_transfer',
      amount: '1.5',
      token: { symbol: 'ETH', address: 'NATIVE' },
    },
  });
});

// Zero, an empty value (read as '0') and a fraction show no amount. '0x0' is not the text '0', so
// it counts as moved and shows '0'. The last case is the greatest 256-bit integer, with the
// decimal point set before its last 18 digits, which a plain number could not hold exactly.
test.each([
  ['0', undefined],
  ['', undefined],
  ['1.5', undefined],
  ['0x0', '0'],
  [`0x${'f'.repeat(64)}`, `${(2n ** 256n - 1n).toString().replace(/(\d{18})$/, '.$1')}`],
])('a value of %j shows the amount %j', (value, amount) => {
  const draft = mapNativeQnTxToDraft({ ...native, value }, Network.ETHEREUM, OWNER);
  // The text '0' is truthy, so the '0x0' case expects a type as well; only an undefined amount
  // expects none.
  expect(draft?.ext.amount).toBe(amount);
  expect(draft?.ext.type).toBe(amount && 'token_transfer');
});

// Each change spoils one part of the place: the hash is blank once trimmed, the block does not
// parse as a number, and the time is no date.
test.each<Partial<NativeQnTx>>([
  { transactionHash: ' ' },
  { blockNumber: 'latest' },
  { blockTimestamp: '' },
])('an item without a place in the chain makes no draft: %j', (changes) => {
  expect(mapNativeQnTxToDraft({ ...native, ...changes }, Network.ETHEREUM, OWNER)).toBeNull();
});

test('a token transfer keeps the contract that was asked for when it names none', () => {
  // With both contracts empty, the asked '0xC9' stands in, in lower case, and a missing log index
  // is written as 'none' in the transfer id.
  const named = { ...token, sentTokenContractAddress: '', logIndex: undefined };
  const [draft] = mapTokenQnTxToDrafts(named, Network.ETHEREUM, OWNER, '0xC9', META);
  expect(draft?.ext).toMatchObject({
    direction: 'incoming',
    transferId: 'log:none:0xc9',
    amount: '2.5',
    token: { id: 'usdt', symbol: 'USDT', address: '0xc9', decimals: 6 },
  });
});

test('an item with two tokens makes two drafts, and only the known token gets its details', () => {
  const both = { ...token, receivedTokenContractAddress: '0xC2', receivedAmount: '9000' };
  const drafts = mapTokenQnTxToDrafts(both, Network.ETHEREUM, OWNER, '0xC1', META);
  // The wallet is put down as the sender of the first token, and it is also the item's recipient,
  // hence 'self'. '0xC2' is not the contract asked for, so 9000 stays raw instead of being shifted
  // by the six decimals of USDT.
  expect(drafts.map(({ ext }) => [ext.direction, ext.amount, ext.token?.symbol])).toEqual([
    ['self', '2.5', 'USDT'],
    ['incoming', '9000', undefined],
  ]);
});

test('rows of one transaction have ids of their own, the newest row comes first', () => {
  // The native draft and the first token draft share hash and time, so only the log part separates
  // their ids. The third is a month later and must move to the front.
  const drafts = [
    mapNativeQnTxToDraft(native, Network.ETHEREUM, OWNER),
    ...mapTokenQnTxToDrafts(token, Network.ETHEREUM, OWNER, '0xC1', META),
    ...mapTokenQnTxToDrafts(
      { ...token, timestamp: '2026-02-02T00:00:00Z', logIndex: 5 },
      Network.ETHEREUM,
      OWNER,
      '0xC1',
      META,
    ),
  ].flatMap((draft) => draft ?? []);
  const rows = finalizeTxDrafts(drafts, { id: 'account', wallet_id: 'wallet' });
  expect(rows.map(({ id }) => id)).toEqual(['0xab:log:5:0xc1', '0xab', '0xab:log:4:0xc1']);
  expect(rows[1]).toMatchObject({ wallet_account_id: 'account', created_at: 1_767_323_045 });
});

test('a whole history reads the tokens that the account or its sibling holds and the user sees', () => {
  const row = (id: string, network: Network, address: string, is_native = 0) =>
    ({ id, network, address, is_native, symbol: id, decimals: 6 }) as TokenRow;
  const hold = (wallet_account_id: string, token_id: string) =>
    ({ wallet_account_id, token_id }) as WalletTokenRow;
  const show = (token_id: string, visible = 1) =>
    ({ token_id, visible, network: Network.BSC }) as AssetTokenRow;
  // Both accounts have this address, which is why a token held only by 'two' is expected for
  // 'one'.
  const address = '0x00000000000000000000000000000000000000Aa';
  // Only 'a' and 'sibling' should remain. 'coin' is native, 'a again' repeats the contract of 'a'
  // in other letter case, 'hidden' is marked invisible, 'not held' has no holding and 'elsewhere'
  // is on another chain.
  useWalletCacheStore.setState({
    walletAccounts: [
      accountRow('wallet', 'one', { address }),
      accountRow('wallet', 'two', { address }),
    ],
    tokens: [
      row('coin', Network.BSC, 'NATIVE', 1),
      row('a', Network.BSC, '0xA1'),
      row('a again', Network.BNB_CHAIN, '0xa1'),
      row('sibling', Network.BNB_CHAIN, '0xa2'),
      row('hidden', Network.BSC, '0xa3'),
      row('not held', Network.BSC, '0xa4'),
      row('elsewhere', Network.ETHEREUM, '0xa5'),
    ],
    walletTokens: ['coin', 'a', 'a again', 'hidden', 'elsewhere']
      .map((id) => hold('one', id))
      .concat(hold('two', 'sibling')),
    assetTokens: [show('a'), show('a again'), show('sibling'), show('hidden', 0), show('not held')],
  });
  const found = resolveVisibleErc20TokensForHistory('one', Network.BSC);
  expect(found.map(({ id, address: contract }) => [id, contract])).toEqual([
    ['a', '0xa1'],
    ['sibling', '0xa2'],
  ]);
  // With no visibility entries that filter is off, so 'hidden' joins the other two; 'not held'
  // still stays out.
  useWalletCacheStore.setState({ assetTokens: [] });
  expect(resolveVisibleErc20TokensForHistory('one', Network.BSC)).toHaveLength(3);
});

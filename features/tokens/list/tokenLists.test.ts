/*
 * Checks the two token list filters as plain functions, without a database or rendering. Both
 * tests share one token index, and small builders supply the wallet and asset rows that point into
 * it by token id.
 */
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { indexTokensById } from '@/wallet/cache/tokenIndex';
import type { AssetTokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { tokenRow } from '../testing/openWalletWithTokens';
import { filterManageableTokens } from './manageableTokens';
import { filterSelectableTokens } from './selectableTokens';

/**
 * `tokenRow` derives what is left out: "coin" gets the symbol "COIN", so a search for "usd" can
 * find it by name only. "m" carries the address that the alias search recognises.
 */
const tokensById = indexTokensById([
  tokenRow({ id: 'usdt', name: 'Tether' }),
  tokenRow({ id: 'coin', name: 'Bridged Usd' }),
  tokenRow({ id: 'base', network: Network.BASE }),
  tokenRow({ id: 'm', symbol: 'M', name: 'M', address: BSC_CORE_MARKET.marudo }),
]);

const held = (wallet_account_id: string, token_id: string, ui_balance: string | null = null) =>
  ({ wallet_account_id, token_id, ui_balance }) as WalletTokenRow;

test("the first of the account's rows stands for a token that several hold", () => {
  const selectable = filterSelectableTokens({
    walletTokens: [
      held('second', 'usdt', '2'),
      held('second', 'm'),
      held('first', 'coin'),
      held('first', 'usdt', '1'),
      held('first', 'base'),
      held('other', 'm', '9'),
    ],
    tokensById,
    selectedNetwork: Network.BSC,
    selectedAccountIds: ['first', 'second'],
    searchText: '',
  });
  // Accounts are walked in the order of `selectedAccountIds`, not of the rows, so "usdt" keeps the
  // first account's '1'. "m" comes from the second account with null, as "other" is not selected.
  expect(selectable.map(({ token, balance }) => [token.id, balance])).toEqual([
    ['coin', null],
    ['usdt', '1'],
    ['m', null],
  ]);
});

const listed = (token_id: string, changes: Partial<AssetTokenRow> = {}) =>
  ({ token_id, network: Network.BSC, visible: 1, ...changes }) as AssetTokenRow;

test.each([
  ['', Network.BSC, ['usdt', 'coin', 'm', 'missing']],
  [' uSd ', Network.BSC, ['usdt', 'coin']],
  ['马鲁多', Network.BSC, ['m']],
  ['', undefined, []],
])('a search for "%s" on %s finds %j', (searchText, selectedNetwork, ids) => {
  // "missing" has no row in the token index: an empty search keeps it, a search with text drops
  // it. The hidden "usdt" row would show up as a duplicate if `visible` were ignored.
  const assetTokens = [
    listed('usdt'),
    listed('coin'),
    listed('usdt', { visible: 0 }),
    listed('base', { network: Network.BASE }),
    listed('m'),
    listed('missing'),
  ];
  const found = filterManageableTokens({ assetTokens, tokensById, selectedNetwork, searchText });
  expect(found.map(({ token_id }) => token_id)).toEqual(ids);
});

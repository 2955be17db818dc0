/*
 * Works out what a history record shows: its token's symbol, name and icon address, and its amount
 * as text. The token lookup goes from the strongest evidence to the weakest, that is contract, id
 * and then symbol, and stays within the record's own network. The amount comes from the record's
 * `ext` when it is there, and otherwise from the stored value, scaled by decimals where needed.
 */
import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { TxRecord, TxRecordToken } from '@/payments/sent/txRecord';
import type { TokenRow } from '@/wallet/db/schema';
import {
  isNativeTokenAddress,
  NATIVE_TOKEN_ADDRESS,
  normalizeTokenContractAddress,
  sameTokenContractAddress,
} from '@/wallet/format/tokenAddress';

export interface TxTokenDisplay {
  /** Both can be empty. */
  symbol: string;
  name: string;
  /** Picks the icon: a contract, or `NATIVE_TOKEN_ADDRESS`. */
  address: string;
}

interface TxTokenQuery {
  network: Network;
  /** The `token` of the record's `ext`. */
  extToken: TxRecordToken | undefined;
  /** The wallet's token catalogue. */
  tokens: readonly TokenRow[];
  /** The `type` of the record's `ext`. */
  txType: string | undefined;
}

export function resolveTxTokenDisplay(query: TxTokenQuery): TxTokenDisplay {
  const { network, extToken, tokens, txType } = query;
  const { symbol = '', address } = extToken ?? {};
  if (address) {
    // The contract is tried before the id. If neither is in the catalogue, the record's own symbol
    // is shown, but with its own address, so it does not borrow the icon of a known token.
    const known = findTokenByContract(tokens, network, address) ?? findTokenById(tokens, query);
    if (known) return describeToken(known);
    return isNativeTokenAddress(address)
      ? describeCoin(network)
      : { symbol, name: symbol, address: normalizeTokenContractAddress(address) ?? address };
  }
  // Only here: anyone can give a contract the symbol of a well-known token.
  const known = findTokenById(tokens, query) ?? findTokenBySymbol(tokens, network, symbol);
  if (known) return describeToken(known);
  // A transfer whose token is unknown must not pass for a payment in the coin, so its symbol may
  // stay empty; only other records without a symbol go on to the coin below.
  if (symbol || txType === 'token_transfer') {
    return { symbol, name: symbol, address: NATIVE_TOKEN_ADDRESS };
  }
  const coin = findTokenByContract(tokens, network, NATIVE_TOKEN_ADDRESS);
  return coin ? describeToken(coin) : describeCoin(network);
}

function findTokenByContract(
  tokens: readonly TokenRow[],
  network: Network,
  address: string,
): TokenRow | undefined {
  // The coin is found by its flag, whatever address its row stores.
  const isWanted = isNativeTokenAddress(address)
    ? (token: TokenRow) => token.is_native === 1
    : (token: TokenRow) => sameTokenContractAddress(token.address, address);
  return tokens.find((token) => token.network === network && isWanted(token));
}

function findTokenById(
  tokens: readonly TokenRow[],
  { network, extToken }: TxTokenQuery,
): TokenRow | undefined {
  if (!extToken?.id) return undefined;
  return tokens.find((token) => token.network === network && token.id === extToken.id);
}

function findTokenBySymbol(
  tokens: readonly TokenRow[],
  network: Network,
  symbol: string,
): TokenRow | undefined {
  const wanted = symbol.trim().toUpperCase();
  // A blank symbol would otherwise match a catalogue row whose symbol is empty.
  if (!wanted) return undefined;
  return tokens.find((token) => token.network === network && token.symbol.toUpperCase() === wanted);
}

function describeToken({ symbol, name, is_native, address }: TokenRow): TxTokenDisplay {
  // Native rows, and rows whose address does not normalize to a contract, end up with the native
  // address.
  const contract = is_native ? null : normalizeTokenContractAddress(address);
  return { symbol, name: name || symbol, address: contract ?? NATIVE_TOKEN_ADDRESS };
}

function describeCoin(network: Network): TxTokenDisplay {
  const { symbol, name } = NetworkConfigs[network];
  return { symbol, name, address: NATIVE_TOKEN_ADDRESS };
}

/** Decimal text in whole tokens; empty when nothing moved. Never throws. */
export function resolveTxDisplayAmount({
  ext,
  value,
  network,
}: Pick<TxRecord, 'ext' | 'value' | 'network'>): string {
  // A blank amount counts as absent and leaves the decision to `value`.
  const amount = ext.amount?.trim();
  if (amount) return amount;
  const stored = value.trim();
  if (stored === '' || stored === '0') return '';
  // These are written by this app, which stores whole coins; history services tell base units.
  const isWhole = ext.type === 'dapp_transaction' || ext.source === 'local_swap';
  // Only decimal digits are scaled; other text such as '0x12' is returned as stored.
  if (isWhole || !/^-?[0-9]+$/.test(stored)) return stored;
  const tokenDecimals = ext.token?.decimals;
  // Zero decimals are valid, hence the test for undefined. `shiftedBy` throws on a fraction, so
  // decimals of 1.5 give way to those of the network's coin.
  const decimals =
    tokenDecimals !== undefined && Number.isInteger(tokenDecimals)
      ? tokenDecimals
      : NetworkConfigs[network].decimals;
  // '2500000' with 6 decimals becomes '2.5', and `toFixed` avoids exponents for tiny amounts.
  return new BigNumber(stored).shiftedBy(-decimals).toFixed();
}

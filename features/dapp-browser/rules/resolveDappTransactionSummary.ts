/*
 * Sorts a transaction into a token transfer, a payment in the network's coin or some other
 * contract call, and formats its amount to match. The kinds are tried in that order, and each
 * starts from the same base summary and overrides what differs.
 */
import { decodeFunctionData, erc20Abi, formatUnits, type Hex } from 'viem';
import type { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { TokenRow } from '@/wallet/db/schema';
import {
  type DappRequest,
  isTransactionMethod,
  readCallData,
  readTransaction,
  toAddress,
  toHexData,
} from './dappRequest';
import { parseDappRpcQuantity } from './parseDappRpcQuantity';

/** What a transaction does, in plain terms. Fields that don't apply are null. */
export interface DappTransactionSummary {
  kind: 'erc20_transfer' | 'native_transfer' | 'contract_call';
  amount: string | null;
  symbol: string | null;
  /** The amount is in the smallest unit of a token that nobody here knows. */
  amountIsRaw: boolean;
  fromAddress: string | null;
  recipientAddress: string | null;
  /** The contract that is called: of a transfer, the token. */
  contractAddress: string | null;
  /** "0x" and the first four bytes of the call's data. */
  selector: string | null;
}

export type KnownToken = Pick<TokenRow, 'network' | 'address' | 'decimals' | 'symbol'>;

/**
 * "0x" and eight hex digits, two for each of the four bytes.
 */
const SELECTOR_LENGTH = 10;

/**
 * Gives null when there is no request, when its method sends no transaction or when no transaction
 * can be read from it.
 */
export function resolveDappTransactionSummary({
  request,
  tokens,
}: {
  request?: DappRequest | null;
  tokens: readonly KnownToken[];
}): DappTransactionSummary | null {
  const transaction =
    request && isTransactionMethod(request.method) ? readTransaction(request) : null;
  if (!request || !transaction) return null;
  const { network } = request;
  const to = toAddress(transaction.to) ?? null;
  const sentData = readCallData(transaction);
  // Empty data and a bare "0x" both count as no call, so they get no selector.
  const data = sentData && sentData !== '0x' ? toHexData(sentData) : undefined;
  const summary = {
    amountIsRaw: false,
    fromAddress: toAddress(transaction.from) ?? null,
    recipientAddress: null,
    contractAddress: to,
    selector: data?.slice(0, SELECTOR_LENGTH) ?? null,
  };

  const transfer = to && data && decodeTransfer(data);
  if (transfer) {
    // Without a known token the decimals are taken as 0, so 25 units read "25" and are flagged as
    // raw; with 6 decimals they read "0.000025".
    const token = findToken(tokens, request, to);
    return {
      ...summary,
      kind: 'erc20_transfer',
      amount: formatUnits(transfer.amount, token?.decimals ?? 0),
      symbol: token?.symbol ?? null,
      amountIsRaw: !token,
      recipientAddress: transfer.recipient,
    };
  }

  const value = readValue(transaction.value);
  const symbol = NetworkConfigs[network].symbol;
  // This looks at the data as it was sent, not at `data`, so only a transaction that carries none
  // is told as a plain payment.
  if (to && (!sentData || sentData === '0x')) {
    return {
      ...summary,
      kind: 'native_transfer',
      amount: value === undefined ? null : formatCoins(value, network),
      symbol,
      recipientAddress: to,
      contractAddress: null,
    };
  }
  // A transaction without a recipient, such as a new contract, ends here too. As 0n is falsy, a
  // call that pays nothing shows neither amount nor symbol.
  return {
    ...summary,
    kind: 'contract_call',
    amount: value ? formatCoins(value, network) : null,
    symbol: value ? symbol : null,
  };
}

export function findToken(
  tokens: readonly KnownToken[],
  { network }: DappRequest,
  contract: string,
): KnownToken | undefined {
  // Both sides are put in lower case because the same address may be written with or without
  // checksum capitals.
  const address = contract.toLowerCase();
  return tokens.find(
    (token) => token.network === network && token.address.toLowerCase() === address,
  );
}

function decodeTransfer(data: Hex) {
  try {
    // Decoding throws for a selector that the ABI lacks, which the catch turns into null. Other
    // ERC-20 calls, such as an approval, decode well but are no transfer, so they give null too.
    const call = decodeFunctionData({ abi: erc20Abi, data: data.toLowerCase() as Hex });
    if (call.functionName !== 'transfer') return null;
    const [recipient, amount] = call.args;
    return { recipient, amount };
  } catch {
    return null;
  }
}

/** A value that is left out is 0; one that can't be read is unknown. */
function readValue(value: unknown): bigint | undefined {
  return value === undefined || value === null || value === '' ? 0n : parseDappRpcQuantity(value);
}

function formatCoins(value: bigint, network: Network): string {
  return formatUnits(value, NetworkConfigs[network].decimals);
}

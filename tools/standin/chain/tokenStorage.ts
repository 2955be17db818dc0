import { encodeAbiParameters, type Hex, keccak256, numberToHex, pad, stringToHex } from 'viem';

/** Where contracts/TestToken.sol keeps what the node writes for it. */
const SLOT = { balances: 0n, name: 1n, symbol: 2n, decimals: 3n, allowances: 5n } as const;

export function tokenDescription(symbol: string, decimals: number): [slot: Hex, value: Hex][] {
  return [
    [numberToHex(SLOT.name), shortText(symbol)],
    [numberToHex(SLOT.symbol), shortText(symbol)],
    [numberToHex(SLOT.decimals), storedNumber(BigInt(decimals))],
  ];
}

export function tokenBalanceSlot(owner: Hex): Hex {
  return mappedSlot(owner, SLOT.balances);
}

export function tokenAllowanceSlot(owner: Hex, spender: Hex): Hex {
  return mappedSlot(spender, BigInt(mappedSlot(owner, SLOT.allowances)));
}

/** Where a contract keeps a mapping's entry for an address. */
function mappedSlot(key: Hex, mapping: bigint): Hex {
  const place = encodeAbiParameters([{ type: 'address' }, { type: 'uint256' }], [key, mapping]);
  // The node reads a slot as a number and refuses leading zeros.
  return numberToHex(BigInt(keccak256(place)));
}

export function storedNumber(value: bigint): Hex {
  return numberToHex(value, { size: 32 });
}

/** Up to 31 bytes lie in the slot itself, with twice their number in the last byte. */
function shortText(text: string): Hex {
  const content = pad(stringToHex(text), { dir: 'right', size: 31 });
  return `${content}${(text.length * 2).toString(16).padStart(2, '0')}`;
}

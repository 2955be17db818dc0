/*
 * Reads a swap's terms back out of router calldata, so they can be compared with what was agreed.
 * The function signature comes from configuration, and values are found by parameter name rather
 * than by position, also inside tuples. Unusable configuration and undecodable calldata end in
 * different errors.
 */
import {
  type AbiFunction,
  type AbiParameter,
  type Address,
  decodeFunctionData,
  type Hex,
  isAddress,
  parseAbiItem,
} from 'viem';
import { SWAP_ROUTER_ADDRESS, SWAP_ROUTER_FUNCTION } from '@/config/deployment';

/** The contract that carries out swaps, in lower case; empty in a deployment without one. */
export const BITGET_BSC_ROUTER = SWAP_ROUTER_ADDRESS;

/** The trade that the router's calldata asks for. */
export interface BitgetCalldataHeader {
  source: Address;
  destination: Address;
  amount: bigint;
  minimum: bigint;
  recipient: Address;
}

/**
 * The non-strict check accepts an address without checksum capitals; an empty setting fails and is
 * reported as a configuration error.
 */
export function requireRouter(): Address {
  if (!isAddress(BITGET_BSC_ROUTER, { strict: false })) throw configInvalid();
  return BITGET_BSC_ROUTER;
}

export function bitgetCalldataHeader(data: Hex): BitgetCalldataHeader {
  // Parsed outside the `try` below, so a bad signature is not reported as bad calldata.
  const swap = parseSwapFunction();
  let args: readonly unknown[];
  try {
    args = decodeFunctionData({ abi: [swap], data }).args ?? [];
  } catch (cause) {
    throw new Error('SWAP_CALLDATA_INVALID', { cause });
  }
  const { source, destination, amount, minimum, recipient } = nameValues(swap.inputs, args);
  // A name that the configured signature lacks comes out as undefined and fails here, which is why
  // this counts as a configuration error.
  const isComplete =
    isAccount(source) &&
    isAccount(destination) &&
    typeof amount === 'bigint' &&
    typeof minimum === 'bigint' &&
    isAccount(recipient);
  if (!isComplete) throw configInvalid();
  return { source, destination, amount, minimum, recipient };
}

function parseSwapFunction(): AbiFunction {
  try {
    return parseAbiItem(SWAP_ROUTER_FUNCTION) as unknown as AbiFunction;
  } catch (cause) {
    throw configInvalid(cause);
  }
}

/** By parameter name, also of parameters inside a tuple. */
function nameValues(
  parameters: readonly AbiParameter[],
  values: readonly unknown[],
): Record<string, unknown> {
  // Tuples are flattened into their parent: `(address source, uint256 amount) order, address
  // recipient` gives source, amount and recipient, but no `order`. Names must therefore be unique
  // across levels, as a later one overwrites an earlier one.
  const named = parameters.map((parameter, index) => {
    const value = values[index];
    if (parameter.type === 'tuple' && 'components' in parameter) {
      return nameValues(parameter.components, listMembers(parameter.components, value));
    }
    return parameter.name ? { [parameter.name]: value } : {};
  });
  return Object.assign({}, ...named);
}

/** The library gives a tuple as an object where all its members have names. */
function listMembers(components: readonly AbiParameter[], tuple: unknown): readonly unknown[] {
  // With an unnamed member the tuple arrives as an array already in component order; otherwise its
  // members are put back into that order by name.
  if (Array.isArray(tuple)) return tuple;
  const members = tuple as Record<string, unknown>;
  return components.map(({ name }) => members[name ?? '']);
}

function isAccount(value: unknown): value is Address {
  return typeof value === 'string' && isAddress(value);
}

function configInvalid(cause?: unknown): Error {
  return new Error('SWAP_CONFIG_INVALID', { cause });
}

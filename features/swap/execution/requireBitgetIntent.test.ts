/*
 * Checks that an intent is made only from calldata that asks for the quoted trade. Most cases take
 * a good instruction, spoil one thing and expect a refusal; the others look at the approval and at
 * a router function with its parameters in another order.
 */
import '../testing/routerSettings';
import { encodeFunctionData, parseAbi, toFunctionSelector } from 'viem';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import type { BitgetSwapInstruction } from '../service/swapRecords';
import { ROUTER } from '../testing/routerSettings';
import { createInstruction, TOKEN } from '../testing/swapBench';
import { requireBitgetIntent } from './requireBitgetIntent';

/**
 * The chain must be the supported one, 56: any other would throw 'SWAP_ROUTE_UNSUPPORTED' before
 * the calldata is looked at.
 */
const read = (instruction: BitgetSwapInstruction, action: 'approve' | 'swap' = 'swap') =>
  requireBitgetIntent(instruction, SENDER.address, 56, action);

/**
 * Calldata holds an address as bare hex digits inside a longer word, so the prefix has to go
 * before a search.
 */
const withoutPrefix = (address: string) => address.slice(2).toLowerCase();

/** Changes the calldata alone: the service's own words stay right. */
function withData(paid: 'coin' | 'token', from: string, to: string): BitgetSwapInstruction {
  const instruction = createInstruction(paid);
  const { transaction } = instruction;
  const data = transaction.data.toLowerCase();
  // Without this check a text that isn't found would leave the instruction unspoilt, and the case
  // would no longer test its own name. The replacement changes the first match alone.
  expect(data).toContain(from);
  return { ...instruction, transaction: { ...transaction, data: data.replace(from, to) } };
}

/**
 * An amount as calldata holds it: 1,000,000 is f4240 in hex, with 59 zeros in front to make 64
 * digits.
 */
const word = (amount: number) => amount.toString(16).padStart(64, '0');

// The numeric cases miss by one unit, the smallest step: 1,000,001 where 1,000,000 is quoted, and
// a minimum of 989,999 where 990,000 is shown.
test.each<[string, BitgetSwapInstruction]>([
  ['pays someone else', withData('coin', withoutPrefix(SENDER.address), withoutPrefix(RECIPIENT))],
  ['buys another token', withData('coin', withoutPrefix(TOKEN), withoutPrefix(RECIPIENT))],
  ['sells another token', withData('token', withoutPrefix(TOKEN), withoutPrefix(RECIPIENT))],
  ['takes more', withData('token', word(1_000_000), word(1_000_001))],
  ['accepts less than shown', withData('coin', word(990_000), word(989_999))],
  [
    'calls something else',
    withData(
      'coin',
      createInstruction('coin').transaction.data.slice(0, 10),
      toFunctionSelector('transfer(address,uint256)'),
    ),
  ],
  [
    'calls nothing',
    withData('coin', createInstruction('coin').transaction.data.toLowerCase(), '0x'),
  ],
  ...(['coin', 'token'] as const).map((paid): [string, BitgetSwapInstruction] => {
    // A value of 1,000,001 is wrong both ways: paying with the coin allows exactly 1,000,000,
    // paying with a token allows 0.
    const instruction = createInstruction(paid);
    const transaction = { ...instruction.transaction, value: '1000001' };
    return [`carries more coins, paying with a ${paid}`, { ...instruction, transaction }];
  }),
  [
    'goes to another contract',
    {
      ...createInstruction('coin'),
      transaction: { ...createInstruction('coin').transaction, to: TOKEN },
    },
  ],
])('an instruction that %s is refused', (_name, instruction) => {
  expect(() => read(instruction)).toThrow('SWAP_CALLDATA_INVALID');
});

test('an approval gives the router the amount of this swap and no more', () => {
  const instruction = createInstruction('token');
  const approval = read(instruction, 'approve');
  const args = [ROUTER, 1_000_000n] as const;
  const abi = parseAbi(['function approve(address, uint256)']);
  expect(approval).toMatchObject({ value: 0n, data: encodeFunctionData({ abi, args }) });
  expect(approval.to.toLowerCase()).toBe(TOKEN);
  // The action, the target and the data all go into the fingerprint, so a confirmed approval can't
  // pass for the swap of the same quote.
  expect(approval.fingerprint).not.toBe(read(instruction).fingerprint);
  // A coin needs no allowance, so asking for its approval is an error rather than an empty step.
  expect(() => read(createInstruction('coin'), 'approve')).toThrow('SWAP_APPROVAL_INVALID');
});

test("the router's function may have any layout", () => {
  // The fields are found by their names: here two sit at the top level, three inside a tuple, and
  // an extra one comes first.
  const signature =
    'function run(uint8 kind, (uint256 minimum, address recipient, uint256 amount) trade, address destination, address source)';
  const variable = 'EXPO_PUBLIC_SWAP_ROUTER_FUNCTION';
  const usual = process.env[variable];
  process.env[variable] = signature;
  // The router module is loaded afresh while the variable holds this signature; the copy imported
  // above was loaded under the usual one.
  jest.isolateModules(() => {
    const { bitgetCalldataHeader } = require('./bitgetRouter') as typeof import('./bitgetRouter');
    const trade = { minimum: 1n, recipient: SENDER.address, amount: 2n };
    const args = [7, trade, TOKEN, ROUTER];
    const data = encodeFunctionData({ abi: parseAbi([signature]), args } as never);
    expect(bitgetCalldataHeader(data)).toMatchObject({ ...trade, recipient: SENDER.address });
  });
  process.env[variable] = usual;
});

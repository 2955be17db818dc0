/*
 * Checks that a deposit record is accepted only when the transaction in it is the transfer that
 * its other fields describe. One valid record in USDT and one in BNB serve as the base; the tests
 * change some of their fields and pass the result through the parser, the intent or both.
 */
import { encodeFunctionData, erc20Abi } from 'viem';
import { socialWalletDepositIntent } from './depositIntent';
import type { SocialWalletDepositRecord } from './depositRecord';
import { parseSocialWalletDepositRecord } from './parseDepositRecord';
import { SOCIAL_WALLET_ASSETS } from './socialWalletPolicy';

const PAYER = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const CUSTODY = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const { tokenAddress } = SOCIAL_WALLET_ASSETS.USDT;
const ETHER = 10n ** 18n;
const HASH = `0x${'ab'.repeat(32)}`;
const upper = (address: string) => `0x${address.slice(2).toUpperCase()}`;
const transfer = (amount: bigint) =>
  encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args: [CUSTODY, amount] });

/**
 * 1.00 in the wallet is 10^18 of the chain's units here, and amount, amountAtomic and the call
 * data all have to say so. expiresAt has nine decimals and a numeric offset, the longest form of
 * time that the parser takes.
 */
const USDT: SocialWalletDepositRecord = {
  id: 7,
  requestId: 'd1e5f2c0-0000-4000-8000-000000000000',
  payer: PAYER,
  asset: 'USDT',
  amount: '1.00',
  amountAtomic: `${ETHER}`,
  chainId: 56,
  tokenAddress,
  recipient: CUSTODY,
  reference: 'ab'.repeat(16),
  status: 'created',
  txHash: null,
  nonce: null,
  createdAt: '2026-03-02T10:00:00Z',
  expiresAt: '2026-03-02T10:10:00.123456789+00:00',
  updatedAt: '2026-03-02T10:00:00Z',
  receiptBlock: 0,
  receiptBlockHash: '',
  logIndex: 0,
  transaction: { chainId: 56, to: tokenAddress, value: '0', data: transfer(ETHER) },
};
/**
 * The coin needs no contract: the transaction goes to the receiver itself, with the amount as its
 * value and no call data.
 */
const BNB: SocialWalletDepositRecord = {
  ...USDT,
  asset: 'BNB',
  amount: '1',
  tokenAddress: '',
  transaction: { chainId: 56, to: CUSTODY, value: `${ETHER}`, data: '0x' },
};

test('a deposit stands for one transfer, however the service writes it', () => {
  // Unknown fields, also those inside the transaction, have to be gone from the result.
  const added = { ...USDT, note: 'x', transaction: { ...USDT.transaction, gas: '1' } };
  expect(parseSocialWalletDepositRecord(added)).toEqual(USDT);
  const intent = socialWalletDepositIntent(USDT, PAYER);
  expect(intent).toMatchObject({ data: transfer(ETHER), value: 0n, amount: ETHER });
  // Taking status out and adding it again moves it to the end, so the order of fields is tested
  // along with letter case and progress: none of them may change the intent.
  const { status: _, ...rest } = USDT;
  const later = {
    ...rest,
    payer: upper(PAYER),
    status: 'credited',
    txHash: HASH,
    nonce: 0,
    receiptBlock: 1,
    receiptBlockHash: HASH,
    transaction: { ...USDT.transaction, to: upper(tokenAddress) },
  };
  expect(socialWalletDepositIntent(parseSocialWalletDepositRecord(later), PAYER)).toEqual(intent);
  // The same transfer under another id is another deposit.
  const another = socialWalletDepositIntent({ ...USDT, id: 8 }, PAYER);
  expect(another.fingerprint).not.toBe(intent.fingerprint);
  const coin = socialWalletDepositIntent(parseSocialWalletDepositRecord(BNB), upper(PAYER));
  expect(coin).toMatchObject({ to: coin.receiver, data: '0x', value: ETHER, amount: ETHER });
  expect(() => socialWalletDepositIntent(USDT, CUSTODY)).toThrow('DEPOSIT_INTENT_INVALID');
});

const pays = (amount: bigint) => ({ ...USDT.transaction, data: transfer(amount) });

// With 2 in both places the call data agrees with amountAtomic, but 1.00 still stands for 10^18. A
// hash without a nonce fits no status: "created" wants neither, the others want both. Capital
// letters in the call data already fail the parser's pattern.
test.each<[string, object]>([
  ['pays more than it says', { ...USDT, transaction: pays(10n * ETHER) }],
  ['pays more in both places', { ...USDT, amountAtomic: '2', transaction: pays(2n) }],
  ['pays nothing', { ...USDT, amount: '0', amountAtomic: '0', transaction: pays(0n) }],
  ['pays somebody else', { ...USDT, recipient: PAYER }],
  ['pays by another token', { ...USDT, tokenAddress: CUSTODY }],
  ['sends the coin beside a token', { ...USDT, transaction: { ...pays(ETHER), value: '1' } }],
  [
    'writes the call in another way',
    { ...USDT, transaction: { ...pays(ETHER), data: upper(transfer(ETHER)) } },
  ],
  ['pays the coin by a contract', { ...BNB, tokenAddress }],
  ['lives on another chain', { ...USDT, chainId: 97 }],
  ['is bound before it was signed', { ...USDT, txHash: HASH }],
  ['is sent without a transaction', { ...USDT, status: 'submitted', txHash: HASH }],
  ['is credited without a block', { ...USDT, status: 'credited', txHash: HASH, nonce: 1 }],
  ['has no time zone', { ...USDT, createdAt: '2026-03-02T10:00:00' }],
  ['ends when it begins', { ...USDT, expiresAt: USDT.createdAt }],
])('a deposit that %s is refused', (_fault, record) => {
  expect(() => parseSocialWalletDepositRecord(record)).toThrow('DEPOSIT_INTENT_INVALID');
});

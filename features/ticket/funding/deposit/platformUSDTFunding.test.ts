/*
 * Checks what the funding parsers accept and refuse, how a typed amount is normalized, and which
 * message the user sees for an error. The refusal tables start from one valid answer and change a
 * detail of it, so a row fails for the reason in its title.
 */
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { APP_LANGUAGES } from '@/config/preferences';
import { changeLanguage, initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { fundingErrorMessage } from './fundingErrorMessage';
import { normalizePlatformUSDTAmount } from './normalizePlatformUSDTAmount';
import {
  parsePlatformUSDTFundingPage,
  parsePlatformUSDTFundingPreview,
  parsePlatformUSDTFundingRecord,
} from './platformUSDTFundingRecords';

const ADDRESS = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const TOKEN = {
  chainId: '56',
  tokenAddress: '0x55d398326f99059ff775485246999027b3197955',
  tokenDecimals: 6,
  configurationVersion: '0123456789abcdef',
};
const PREVIEW = {
  ...TOKEN,
  depositEnabled: true,
  withdrawalEnabled: true,
  depositAddress: ADDRESS,
  withdrawMinimum: '5',
  platformAvailable: '0',
};
/**
 * The addresses are in lower case so that the first test can show them coming back in checksum
 * case. The amount's trailing zeros show that its text is kept as the service sent it.
 */
const RECORD = {
  ...TOKEN,
  transferNo: 'UF00000000000000001ABC',
  direction: 'deposit',
  amount: '1.500000000',
  status: 'submitted',
  walletAddress: ADDRESS,
  receiverAddress: ADDRESS,
  txHash: `0x${'ab'.repeat(32)}`,
  createdAt: '2026-01-02T03:04:05Z',
};

/**
 * Numbers are padded to 17 digits to fit the parser's pattern and differ by index, so that no page
 * fails as a duplicate: index 7 gives UF00000000000000007ABC.
 */
const page = (count: number) =>
  Array.from({ length: count }, (_, i) => ({
    ...RECORD,
    transferNo: `UF${String(i).padStart(17, '0')}ABC`,
  }));

test('answers of the service come back in one form', () => {
  expect(parsePlatformUSDTFundingPreview(PREVIEW)).toMatchObject({
    depositAddress: '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
    platformAvailable: '0',
  });
  // The key is removed rather than set to null, because the parser takes a null address for one
  // that is present.
  const { depositAddress: _, ...closed } = { ...PREVIEW, depositEnabled: false };
  expect(parsePlatformUSDTFundingPreview(closed).depositAddress).toBeNull();
  // A missing hash or time becomes null, and a field that the parser does not know, here `more`,
  // is dropped.
  expect(parsePlatformUSDTFundingRecord({ ...RECORD, txHash: undefined, more: 1 })).toEqual({
    ...RECORD,
    tokenAddress: '0x55d398326f99059fF775485246999027B3197955',
    walletAddress: '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
    receiverAddress: '0x70997970C51812dc3A010C7d01b50e0d17dc79C8',
    txHash: null,
    submittedAt: null,
    completedAt: null,
  });
  // A full page may go on or be the last one, so both 3 and null are valid after page 2.
  const full = { page: 2, items: page(20) };
  expect(parsePlatformUSDTFundingPage({ ...full, nextPage: 3 }, 2).nextPage).toBe(3);
  expect(parsePlatformUSDTFundingPage({ ...full, nextPage: null }, 2).nextPage).toBeNull();
});

// The empty address is refused although deposits are off: null is not undefined, so it counts as
// an address that should not be there.
test.each([
  ['deposits without an address', { depositAddress: undefined }],
  ['an address without deposits', { depositEnabled: false }],
  ['an empty address', { depositEnabled: false, depositAddress: null }],
  ['the zero address', { depositAddress: `0x${'0'.repeat(40)}` }],
  ['no minimum', { withdrawMinimum: '0' }],
  ['a chain as a number', { chainId: 56 }],
])('a preview is refused with %s', (_name, change) => {
  expect(() => parsePlatformUSDTFundingPreview({ ...PREVIEW, ...change })).toThrow();
});

// The token has six decimals, so the seven places of 1.1234567 could not be expressed in base
// units.
test.each([
  ['more decimal places than the token has', { amount: '1.1234567' }],
  ['a hash in capitals', { txHash: `0x${'AB'.repeat(32)}` }],
  ['a time with milliseconds', { createdAt: '2026-01-02T03:04:05.000Z' }],
  ['an unknown status', { status: 'paid' }],
  ['another number', { transferNo: 'UF1' }],
])('a record is refused with %s', (_name, change) => {
  expect(() => parsePlatformUSDTFundingRecord({ ...RECORD, ...change })).toThrow();
});

// Page 2 is asked for in each row. The second row has 19 records, one short of the full page that
// a next page requires.
test.each([
  ['of another number', { page: 1, nextPage: null, items: [] }],
  ['that is short but goes on', { page: 2, nextPage: 3, items: page(19) }],
  ['with a record twice', { page: 2, nextPage: null, items: [RECORD, RECORD] }],
])('a page is refused %s', (_name, answer) => {
  expect(() => parsePlatformUSDTFundingPage(answer, 2)).toThrow(
    'Invalid Ticket USDT funding response',
  );
});

// Outer spaces and needless zeros go, while signs, exponents, separators and a bare leading point
// give null. The limits are tested on both sides: 80 digits pass and 81 do not, six decimal places
// pass and seven do not.
test.each([
  [' 2 ', '2'],
  ['012.50', '12.5'],
  ['3.000000000', '3'],
  ['0.000001', '0.000001'],
  ['1'.repeat(80), '1'.repeat(80)],
  ...['0', '0.0', '-1', '1e3', '.5', '1,000', '0.0000001', '1'.repeat(81)].map((text) => [
    text,
    null,
  ]),
])('a typed "%s" is the amount %s', (text, amount) => {
  // The fallback is for the type checker: the spread rows mix texts with null, which widens the
  // type of `text`.
  expect(normalizePlatformUSDTAmount(text ?? '', 6)).toBe(amount);
});

// The row with `constructor` uses a name that plain objects inherit, so looking a message up in an
// object without care would find a function instead of nothing. A thrown value that is no Error
// gets the general message.
test.each([
  [new WalletCoreApiError(40005, 'Too little'), 'Too little'],
  [new WalletCoreApiError(50000, 'x'), t('ticketTransfer.errors.session')],
  [new WalletCoreApiError(401, 'x'), t('ticketTransfer.errors.session')],
  [new WalletCoreApiError(500, 'x'), t('ticketTransfer.errors.service')],
  [new WalletCoreApiError(60000, 'x'), t('ticketTransfer.errors.service')],
  [new Error('RECOVERY_NONCE_BLOCKED'), t('pendingTransactions.errors.nonce')],
  [new Error('TICKET_USDT_DEPOSIT_BROADCAST_UNKNOWN'), t('ticketTransfer.errors.broadcast')],
  [new Error('WRONG_PIN'), t('ticketTransfer.submitError')],
  [new Error('constructor'), t('ticketTransfer.submitError')],
  ['no error', t('ticketTransfer.submitError')],
])('%s is shown as "%s"', (error, message) => {
  expect(fundingErrorMessage(error, t)).toBe(message);
});

test('after a lost answer every language points to the unfinished transfer, not to a new one', async () => {
  initI18n();
  for (const { key } of APP_LANGUAGES) {
    await changeLanguage(key);
    // Read after the language has changed, since the expected label is different in each language.
    const list = t('ticketTransfer.pendingRequests');
    // In both cases the service may have acted although no usable answer arrived, so starting
    // again could move the money twice.
    for (const error of [
      new TypeError('Network request failed'),
      new WalletCoreApiError(504, 'x'),
    ]) {
      expect(fundingErrorMessage(error, t)).toContain(list);
    }
  }
  // The language is shared state, so it is set back for whatever runs next.
  await changeLanguage('en');
});

/*
 * Holds the two functions that turn a failure into a text key against each other: errorKey for the
 * page and sendRecoveryErrorKey for the moment before a send. Both get the same errors, bare or
 * wrapped.
 */
import { WalletCoreApiError } from '@/api/wallet-core/errors';
import { sendRecoveryErrorKey } from '@/payments/guard/sendRecoveryErrorKey';
import { EvmRecoveryError } from '@/wallet/stuck-payments/EvmRecoveryError';
import { errorKey } from './errorKey';

const failure = (code: string) => new EvmRecoveryError(`RECOVERY_${code}`);
/**
 * Wraps a cause under a general code, so the right key comes out only if the cause is looked at.
 */
const general = (cause: unknown) => new EvmRecoveryError('RECOVERY_OPERATION_FAILED', cause);

// The last two columns differ only for a service's refusal. PAYMENT_UNSUPPORTED fits two patterns
// of errorKey, and the earlier one, funding, has to win. The last row is a plain string, which
// doesn't count as an error despite its wording.
test.each<[string, unknown, string, string]>([
  [
    'a payment that only a cancel can replace',
    failure('PAYMENT_UNSUPPORTED'),
    'funding',
    'funding',
  ],
  ['an old quote', failure('QUOTE_EXPIRED'), 'quote', 'quote'],
  ['an empty account', failure('BALANCE_INSUFFICIENT'), 'gas', 'gas'],
  ['another kind of transaction', failure('TYPE_UNSUPPORTED'), 'unsupported', 'unsupported'],
  ['a wrong passcode', general(new Error('WRONG_PIN')), 'credential', 'credential'],
  ["a service's refusal", general(new WalletCoreApiError(500, 'NONCE')), 'service', 'network'],
  ['a lost connection', general(new TypeError('Network request failed')), 'network', 'network'],
  ['anything else', 'RECOVERY_QUOTE_EXPIRED', 'network', 'network'],
])('%s has its text on the page and before a send', (_name, error, onPage, beforeSend) => {
  expect(errorKey(error)).toBe(`pendingTransactions.errors.${onPage}`);
  expect(sendRecoveryErrorKey(error)).toBe(`pendingTransactions.errors.${beforeSend}`);
});

test('an address that is sending something else says so', () => {
  // An ordinary Error will do here, as the message alone decides.
  const busy = new Error('RECOVERY_SEND_BUSY');
  expect([errorKey(busy), sendRecoveryErrorKey(busy)]).toEqual(
    Array(2).fill('automaticRecovery.errors.busy'),
  );
});

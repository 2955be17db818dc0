/*
 * Checks when the entry page stays silent, which texts it picks otherwise, and which of several
 * troubles wins. Each case changes a few fields of one healthy state, so a failure points at those
 * fields.
 */
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { describeEntryState } from './describeEntryState';

type Input = Parameters<typeof describeEntryState>[0];

/**
 * The first state with a ready identity; by itself it must give null.
 */
const ready: Input = { ...firstNativeImState(), walletIdentityStatus: 'ready' };
const unproved = { walletIdentityStatus: 'ownership-required' } as const;
/**
 * Both fields are needed: the verifying flag counts only while ownership is still required.
 */
const verifying = { ...unproved, walletIdentityVerifying: true };

// The last test compares real English text, so the language has to be set before it runs.
beforeAll(async () => {
  initI18n();
  await i18n.changeLanguage('en');
});

// The third case matters most: recovering silences even a connection error.
test.each<[string, Partial<Input>]>([
  ['while all is well', {}],
  ['while the identity is looked up', { walletIdentityStatus: 'resolving' }],
  ['while the user is being signed in again', { connection: 'error', recovering: true }],
])('says nothing %s', (_name, change) => {
  expect(describeEntryState({ ...ready, ...change })).toBeNull();
});

// The three words are the ends of keys; the check below puts 'social.' before each.
test.each<[string, Partial<Input>, readonly [title: string, message: string, action: string]]>([
  ['a proof under way', verifying, ['messageEntryVerifying', 'messageEntryPreparing', 'retry']],
  [
    'a proof that is needed',
    unproved,
    ['walletOwnershipVerifyTitle', 'walletOwnershipRequired', 'walletOwnershipVerifyAction'],
  ],
  [
    'a proof that failed',
    { ...unproved, walletIdentityVerificationFailed: true },
    [
      'walletOwnershipVerifyTitle',
      'walletOwnershipVerificationFailed',
      'walletOwnershipVerifyAction',
    ],
  ],
  [
    'a login',
    { loginRequired: true },
    ['messageEntryFailed', 'messageLoginRequired', 'messageLoginAction'],
  ],
  [
    'a lost connection',
    { connection: 'error' },
    ['messageEntryFailed', 'messageConnectionUnavailable', 'retry'],
  ],
])('tells of %s', (_name, change, [title, message, action]) => {
  // Matches only the three keys, so isVerifying and text may take any value here.
  expect(describeEntryState({ ...ready, ...change })).toMatchObject({
    titleKey: `social.${title}`,
    messageKey: `social.${message}`,
    actionKey: `social.${action}`,
  });
});

// The first state is also verifying, which would otherwise choose the message. The second has only
// an error code, which must come out as a readable sentence.
test('what the service says comes before everything else, and its codes never show', () => {
  const said = { ...ready, ...verifying, recoveryError: 'Your account is closed' };
  expect(describeEntryState(said)?.text).toBe('Your account is closed');
  const coded = { ...ready, connection: 'error', error: 'IM_TRANSPORT_CONNECT_TIMEOUT' } as const;
  expect(describeEntryState(coded)?.text).toMatch(/^Messages can’t be reached/);
});

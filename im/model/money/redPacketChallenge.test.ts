/*
 * Runs challenge texts through the red packet parser and the check that follows it. `write` builds
 * a text from a target object, `check` wraps it in a reply and sends it through both steps, and
 * the table then departs from the good text in one respect per case and expects the same mismatch
 * error. The last test calls the shared wallet check directly, with the operation that opens a
 * wallet.
 */
import { clock } from '@/platform/clock/clock';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import { parseRedPacketChallenge, requireRedPacketChallenge } from './redPacketChallenge';
import type { RedPacketDraftInput } from './redPacketRecords';
import { requireSocialWalletChallenge } from './socialWalletChallenge';
import { SOCIAL_WALLET_ASSETS } from './socialWalletPolicy';

const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const CUSTODY = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
const SALT = '5a'.repeat(32);
const ID = '1d'.repeat(32);
/**
 * A minute ahead of the clock, so the challenge is still live when it is checked. The case for one
 * that is over puts the present moment here instead.
 */
const EXPIRY = new Date(clock.now() + 60_000).toISOString();
const SIGNER = {
  userId: 'me',
  address: ADDRESS,
  walletAddressId: 9,
  accountId: '1',
  deviceId: '2',
  environment: 'live',
  custodyAddress: CUSTODY,
};
/**
 * The blessing holds a line separator, quotes, a comma and a colon. JSON.stringify escapes the
 * quotes but leaves U+2028 raw, so a check that took it for a line break would refuse the good
 * text.
 */
const REQUEST: RedPacketDraftInput = {
  requestId: 'r'.repeat(36),
  asset: 'USDT',
  conversationType: 'private',
  targetId: 'you',
  mode: 'equal',
  claimPolicy: 'password',
  amount: '1.5',
  count: 1,
  blessing: 'Luck,\u2028"and joy": all',
  password: 'moon',
};
const IDENTITY = {
  version: 1,
  environment: 'live',
  custodyAddress: CUSTODY,
  chainId: 56,
  socialUserId: 'me',
  socialAccountId: 5,
  accountId: 1,
  deviceId: '2',
  sessionId: 3,
  walletAddressId: 9,
};
/**
 * Later keys win over the spread ones: the amount typed as "1.5" becomes "1.50" at scale 2, and
 * the password gives way to an empty one plus a digest. The token address stands in capitals, so
 * the good case also needs a comparison that ignores letter case.
 */
const TARGET = {
  domain: 'zanthorel.social.red-packet-send',
  ...IDENTITY,
  walletAddress: ADDRESS,
  assetToken: SOCIAL_WALLET_ASSETS.USDT.tokenAddress.toUpperCase(),
  assetScale: 2,
  ...REQUEST,
  amount: '1.50',
  password: '',
  passwordSalt: SALT,
  passwordDigest: sha256Hex(`${SALT}\0moon`),
};

/** As the service writes it. */
function write(target: object, operation: string, changes: Record<number, string> = {}): string {
  // The expiry ends in +00:00 here and in Z in the reply. Both name the same instant, so they have
  // to be compared as times and not as strings.
  const lines = [
    'Zanthorel social wallet ownership',
    `Operation: ${operation}`,
    `Target: ${JSON.stringify(target)}`,
    'Account: 1',
    'Device: 2',
    'Session: 3',
    'Wallet address ID: 9',
    'Namespace: evm',
    `Address: ${ADDRESS}`,
    `Expires: ${EXPIRY.replace('Z', '+00:00')}`,
    `Challenge: ${ID}`,
  ];
  // The keys of `changes` are line indexes from 0: { 4: 'Device: 7' } replaces the device line and
  // leaves the rest alone.
  return Object.assign(lines, changes).join('\n');
}

function check(message: string, changes: object = {}): void {
  const reply = { challengeId: ID, message, expiresAt: EXPIRY, walletAddressId: 9 };
  // `changes` is spread last so that a case can override a field of the reply, such as the wallet
  // address ID.
  const answer = { ...reply, address: ADDRESS.toUpperCase(), passwordSalt: SALT, ...changes };
  requireRedPacketChallenge(parseRedPacketChallenge(answer), SIGNER, REQUEST);
}

const SEND = 'red-packet-send';

test('a text for the very packet is signed', () => {
  expect(() => check(write(TARGET, SEND))).not.toThrow();
});

// A row is a name, a text and, where the reply itself is at fault, changes to that reply. In "two
// amounts" JSON.parse would keep the last one, 1.50, so looking at parsed values alone would miss
// the 99.00. "No session" changes target and line together, so that they agree and the zero alone
// is wrong.
test.each<[string, string, object?]>([
  ['more money', write({ ...TARGET, amount: '15.00' }, SEND)],
  ['the amount as it was typed', write({ ...TARGET, amount: '1.5' }, SEND)],
  ['two amounts', write(TARGET, SEND).replace('"amount"', '"amount":"99.00","amount"')],
  ['somebody else', write({ ...TARGET, targetId: 'them' }, SEND)],
  ['another password', write({ ...TARGET, passwordDigest: sha256Hex(`${SALT}\0sun`) }, SEND)],
  ['the password itself', write({ ...TARGET, password: 'moon' }, SEND)],
  ['something more', write({ ...TARGET, spendAll: true }, SEND)],
  ['nobody’s account', write({ ...TARGET, socialAccountId: 0 }, SEND)],
  ['another service', write({ ...TARGET, custodyAddress: ADDRESS }, SEND)],
  ['another thing', write(TARGET, 'social-wallet-open')],
  ['another device', write(TARGET, SEND, { 4: 'Device: 7' })],
  ['no session', write({ ...TARGET, sessionId: 0 }, SEND, { 5: 'Session: 0' })],
  ['another time', write(TARGET, SEND, { 9: 'Expires: 2030-01-01T00:00:00Z' })],
  ['one line more', `${write(TARGET, SEND)}\n`],
  [
    'a target of two lines',
    write(TARGET, SEND, { 2: `Target: ${JSON.stringify(TARGET, null, 1)}` }),
  ],
  ['another wallet', write(TARGET, SEND), { walletAddressId: 8 }],
  ['what is over', write(TARGET, SEND), { expiresAt: new Date(clock.now()).toISOString() }],
  ['a weak salt', write(TARGET, SEND), { passwordSalt: 'salt' }],
])('a text for %s is not', (_case, message, ...[changes]) => {
  expect(() => check(message, changes)).toThrow('SOCIAL_WALLET_CHALLENGE_MISMATCH');
});

test('who opens the wallet signs for their address', () => {
  const target = { domain: 'zanthorel.social.wallet-open', ...IDENTITY, address: ADDRESS };
  const message = write(target, 'social-wallet-open');
  const challenge = { challengeId: ID, message, expiresAt: EXPIRY, walletAddressId: 9 };
  // The message is the same for both calls and only the expected address differs, so the refusal
  // comes from comparing that term with the target.
  const open = (address: string) =>
    requireSocialWalletChallenge({ ...challenge, address: ADDRESS }, SIGNER, 'social-wallet-open', {
      address,
    });
  expect(() => open(ADDRESS)).not.toThrow();
  expect(() => open(CUSTODY.toLowerCase())).toThrow('SOCIAL_WALLET_CHALLENGE_MISMATCH');
});

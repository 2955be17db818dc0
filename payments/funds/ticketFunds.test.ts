/*
 * Tests the login, resumption, saving and restoring of a funds session against a fake HTTP layer
 * and a fake secure store. The fixtures describe one wallet, with a challenge and a session that
 * agree with each other; the cases change parts of them or swap the handler that answers. Both
 * fakes keep their contents in shared module state, so they are reset before each test.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetSecureStore, secureItems } from '@/platform/secure-store/secureStore.node';
import { restoreSavedTicketFundsSession } from './restoreSavedTicketFundsSession';
import { restoreTicketFundsSession } from './restoreTicketFundsSession';
import { saveTicketFundsSession } from './savedTicketFundsSession';
import type { TicketFundsSession } from './ticketFunds';
import {
  completeTicketFundsLogin,
  requestTicketFundsChallenge,
  resumeTicketFundsSession,
} from './ticketFundsLogin';
import { parseTicketFundsChallenge } from './ticketFundsRecords';

const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const EXPIRES = '2999-01-01T00:00:00Z';
const ID = 'ab'.repeat(32);

const scope = { baseUrl: getAppApiBaseUrl(), address: ADDRESS, requireCurrent: () => {} };
const session: TicketFundsSession = {
  accessToken: 'token',
  userId: 7,
  address: ADDRESS,
  expiresAt: EXPIRES,
};

/**
 * The parser compares this text line by line, so the order, the lowercase address and the missing
 * line break at the end all matter.
 */
const message = [
  'Zanthorel funds wallet ownership',
  'Operation: funds-login',
  'Target: ticket-funds',
  'Account: 1',
  'Device: 2',
  'Session: 3',
  'Wallet address ID: 12',
  'Namespace: evm',
  `Address: ${ADDRESS}`,
  'Expires: 2999-01-01T00:00:00.000Z',
  `Challenge: ${ID}`,
].join('\n');
/**
 * Differs from the message in spelling only: the address is in capitals and the expiry has no
 * milliseconds. That it is accepted shows that both are compared by value.
 */
const challenge = {
  challengeId: ID,
  message,
  expiresAt: EXPIRES,
  walletAddressId: 12,
  address: ADDRESS.toUpperCase().replace('0X', '0x'),
  namespace: 'evm',
  operation: 'funds-login',
  target: 'ticket-funds',
};

beforeEach(() => {
  resetHttp();
  resetSecureStore();
});

// Each change breaks one rule. "t: 1" first occurs in "Account: 1", for example, so that case
// yields "Account: 01", which the pattern for the first lines refuses.
test.each<[string, object, string]>([
  ['a line too many', { message: `${message}\n` }, 'CHALLENGE_MISMATCH'],
  ['another operation', { message: message.replace('funds-login', 'pay') }, 'CHALLENGE_MISMATCH'],
  ['another wallet', { message: message.replace('ID: 12', 'ID: 13') }, 'CHALLENGE_MISMATCH'],
  ['another address', { message: message.replace('0xf3', '0xF3') }, 'CHALLENGE_MISMATCH'],
  ['another end', { message: message.replace('00.000Z', '01.000Z') }, 'CHALLENGE_MISMATCH'],
  ['a zero before a number', { message: message.replace('t: 1', 't: 01') }, 'CHALLENGE_MISMATCH'],
  ['a text for its wallet', { walletAddressId: '12' }, 'INVALID_CHALLENGE'],
  ['no time left', { expiresAt: '2001-01-01T00:00:00Z' }, 'INVALID_CHALLENGE'],
])('a challenge with %s is not signed', (_name, change, code) => {
  // The untouched fixture passes, so the error below comes from the change alone.
  expect(parseTicketFundsChallenge(challenge, ADDRESS, 12)).toMatchObject({ address: ADDRESS });
  expect(() => parseTicketFundsChallenge({ ...challenge, ...change }, ADDRESS, 12)).toThrow(
    `TICKET_FUNDS_${code}`,
  );
});

test('a login goes from the challenge to the session', async () => {
  // The path tells the two calls apart: the first gets the challenge, the second the session.
  setHttpHandler((url) => success(url.endsWith('/challenge') ? challenge : session));
  const asked = await requestTicketFundsChallenge(scope, 'device', '12');
  // Only the form counts here, 130 hex digits after the prefix; the handler answers without
  // looking at it.
  const signature = `0x${'1'.repeat(130)}`;
  expect(await completeTicketFundsLogin(scope, 'device', asked, signature)).toEqual(session);
  const sent = httpRequests.map(({ init }) => JSON.parse(String(init.body)));
  // The wallet id was passed as the text "12" and goes out as a number.
  expect(sent).toEqual([{ walletAddressId: 12 }, { challengeId: ID, signature }]);
  await expect(completeTicketFundsLogin(scope, 'device', asked, '0x1')).rejects.toThrow(
    'TICKET_FUNDS_INVALID_SIGNATURE',
  );
  // Number("012") would be 12, but a leading zero is refused before the conversion counts.
  await expect(requestTicketFundsChallenge(scope, 'device', '012')).rejects.toThrow(
    'TICKET_FUNDS_INVALID_WALLET_ID',
  );
  // Still the two requests of the login: both refusals came before anything was sent.
  expect(httpRequests).toHaveLength(2);
});

// The last two answers contradict themselves: an empty account that must still be verified, and a
// session handed out although verification is required.
test.each<[object, unknown]>([
  [{ emptyAccount: true, verificationRequired: false, session: null }, 'empty'],
  [{ emptyAccount: false, verificationRequired: true, session: null }, null],
  [{ emptyAccount: false, verificationRequired: false, session }, session],
  [{ emptyAccount: true, verificationRequired: true, session: null }, 'INVALID'],
  [{ emptyAccount: false, verificationRequired: true, session }, 'INVALID'],
])('the server’s word on a wallet: %j', async (answer, outcome) => {
  setHttpHandler(() => success(answer));
  const resumed = resumeTicketFundsSession(scope, 'device', '12');
  // "INVALID" is a marker of this table for an error; the other outcomes are compared with the
  // returned value.
  if (outcome === 'INVALID') await expect(resumed).rejects.toThrow('TICKET_FUNDS_INVALID_RESPONSE');
  else expect(await resumed).toEqual(outcome);
});

test('a saved session is confirmed by the server before use, under one item for each wallet', async () => {
  await saveTicketFundsSession(scope, session);
  // An end other than the saved one shows that the result comes from the answer and not from the
  // store.
  const later = { ...session, expiresAt: '2999-02-02T00:00:00Z' };
  setHttpHandler(() => success(later));
  // A trailing slash and an address in capitals still name the same scope, so the item saved above
  // is found.
  const same = { ...scope, baseUrl: `${scope.baseUrl}/`, address: challenge.address };
  expect(await restoreSavedTicketFundsSession(same)).toEqual(later);
  expect(secureItems.size).toBe(1);
  // An answer with another token than the one sent doesn't confirm it, even if the session is
  // valid in itself.
  setHttpHandler(() => success({ ...later, accessToken: 'rotated' }));
  await expect(restoreTicketFundsSession(scope, 'token')).rejects.toThrow(
    'TICKET_FUNDS_INVALID_RESTORE',
  );
});

test('only a refusal throws a saved session away, never an outage', async () => {
  await saveTicketFundsSession(scope, session);
  setHttpHandler(() => new Response('', { status: 503 }));
  await expect(restoreSavedTicketFundsSession(scope)).rejects.toMatchObject({ code: 503 });
  expect(secureItems.size).toBe(1);

  // A login writes a new session while the old one is being refused.
  const renewed = { ...session, accessToken: 'new' };
  // When the refusal arrives, the store already holds the token "new". That text differs from the
  // one read at the start, so the removal is skipped and the item count stays at one.
  setHttpHandler(async () => {
    await saveTicketFundsSession(scope, renewed);
    return refusal(50000);
  });
  expect(await restoreSavedTicketFundsSession(scope)).toBeNull();
  expect(secureItems.size).toBe(1);
  // This time nothing is written meanwhile, so the stored text equals the one read and is removed.
  setHttpHandler(() => refusal(50000));
  expect(await restoreSavedTicketFundsSession(scope)).toBeNull();
  expect(secureItems.size).toBe(0);
});

test('an unreadable item is removed without a question to the server', async () => {
  await saveTicketFundsSession(scope, session);
  // A lone brace isn't complete JSON, so the parsing fails and the restore goes straight to the
  // removal.
  for (const [key, item] of secureItems) secureItems.set(key, { ...item, value: '{' });
  expect(await restoreSavedTicketFundsSession(scope)).toBeNull();
  expect(secureItems.size).toBe(0);
  expect(httpRequests).toEqual([]);
});

test('a scope that goes stale under way replaces whatever the server says', async () => {
  let isStale = false;
  const requireCurrent = () => {
    if (isStale) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
  };
  // The scope turns stale after the check that precedes the request, so it is the check in the
  // `finally` block that throws, and its error takes the place of the refusal.
  setHttpHandler(() => {
    isStale = true;
    return refusal(50000);
  });
  await expect(restoreTicketFundsSession({ ...scope, requireCurrent }, 'token')).rejects.toThrow(
    'TICKET_FUNDS_SCOPE_CHANGED',
  );
});

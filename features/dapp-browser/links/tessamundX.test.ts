/*
 * Checks the rules for handing over to X at three levels: which links and sign-in addresses are
 * accepted, which callback links carry an answer, and what the injected script does inside a page.
 * The first two are tables of addresses run through the resolvers and parsers. The last runs the
 * script in a simulated page, reads the message it posts, and plays the app's answer back under
 * the same id.
 */
import { TESSAMUND_SITES, TESSAMUND_X_HANDLE, X_HOSTS } from '@/config/deployment';
import { isTessamundXCallbackURL } from '../isTessamundXCallbackURL';
import { openPage } from '../testing/openPage';
import { buildTessamundXBridgeScript } from './buildTessamundXBridgeScript';
import {
  buildTessamundXAuthorizationResponse,
  resolveTessamundXAuthorization,
} from './tessamundXAuthorization';
import { parseTessamundXCallbackURL } from './tessamundXCallback';
import { openTessamundXLink, resolveTessamundXLink } from './tessamundXLink';

/**
 * The defaults keep this line from throwing when the list is empty; OTHER_SITE has none, hence the
 * optional chaining where it is used.
 */
const [{ origin: SITE, xCallbackUrl } = { origin: '', xCallbackUrl: '' }, OTHER_SITE] =
  TESSAMUND_SITES;
/**
 * Takes the first and the third host. Links on the third are accepted too, but come out rewritten
 * to the first.
 */
const [X, , FORMER_X] = X_HOSTS.map((host) => `https://${host}`);
const POST = '/intent/tweet?text=';

// The text is measured after decoding, with 5000 characters as the last length allowed. The
// profile may end in a slash but may carry no query, and a post may have no key besides a single,
// non-empty text.
test.each([
  [`${SITE}/me`, `${X}/${TESSAMUND_X_HANDLE}/`, `${X}/${TESSAMUND_X_HANDLE}`],
  [SITE, `${X}/${TESSAMUND_X_HANDLE}?s=1`, undefined],
  [SITE, `${X}/other`, undefined],
  ['https://evil.example', `${X}/${TESSAMUND_X_HANDLE}`, undefined],
  [SITE, `${FORMER_X}${POST}a%20%26b`, `${X}${POST}a%20%26b`],
  [SITE, `${X}${POST}${'a'.repeat(5000)}`, `${X}${POST}${'a'.repeat(5000)}`],
  [SITE, `${X}${POST}${'a'.repeat(5001)}`, undefined],
  [SITE, `${X}${POST}a&text=b`, undefined],
  [SITE, `${X}${POST}a&url=b`, undefined],
  [SITE, `${X}${POST}`, undefined],
  [SITE, `http://${X_HOSTS[0]}${POST}a`, undefined],
  [SITE, `https://user@${X_HOSTS[0]}${POST}a`, undefined],
])('from %s the link %.60s opens %.60s', (page, target, webUrl) => {
  expect(resolveTessamundXLink(page, target)?.webUrl).toBe(webUrl);
});

test('without the X app its web page opens', async () => {
  const asked: string[] = [];
  // Refuses whatever is not https, as a phone without the X app would, so the profile's app
  // address fails and its web address is tried second.
  const open = async (url: string) => {
    asked.push(url);
    if (!url.startsWith('https:')) throw new Error('NO_APP');
  };
  expect(await openTessamundXLink(SITE, `${X}/${TESSAMUND_X_HANDLE}`, open)).toBe('opened');
  expect(asked).toHaveLength(2);
  // A link that is not allowed rejects before the opener is called.
  await expect(openTessamundXLink(SITE, `${X}/other`, open)).rejects.toMatchObject({
    code: -32602,
  });
});

/**
 * The changes are spread last and so replace a default. The rest is appended as raw text, because
 * a record cannot hold the same key twice. The default scope is out of order and has a double
 * blank on purpose: scopes are split, sorted and joined before they are compared.
 */
const signInUrl = (changes: Record<string, string> = {}, rest = '') =>
  `${X}/i/oauth2/authorize?${new URLSearchParams({
    redirect_uri: xCallbackUrl,
    response_type: 'code',
    client_id: 'client',
    code_challenge: 'challenge',
    code_challenge_method: 'S256',
    state: 'random.zant~page',
    scope: 'follows.read users.read  tweet.read',
    ...changes,
  })}${rest}`;

// Each refused row departs from the sound address in one point. For the state, 'random.zant~page'
// splits at the dot and its second part must start with 'zant~'; 'zant-dev~page' does not, and
// 'a.zant~b.c' has a part too many.
test.each([
  ['as it should be', signInUrl({ prompt: 'login' }), true],
  [
    'with more rights',
    signInUrl({ scope: 'users.read tweet.read follows.read tweet.write' }),
    false,
  ],
  ['for another variant of the app', signInUrl({ state: 'random.zant-dev~page' }), false],
  ['with a state of three parts', signInUrl({ state: 'a.zant~b.c' }), false],
  ['with an open challenge', signInUrl({ code_challenge_method: 'plain' }), false],
  ['for another server', signInUrl({ redirect_uri: OTHER_SITE?.xCallbackUrl ?? '' }), false],
  ['with a key twice', signInUrl({}, '&scope=all'), false],
  ['on another page', signInUrl().replace('authorize', 'token'), false],
])('a sign-in %s is accepted: %3$s', (_, url, isAccepted) => {
  expect(resolveTessamundXAuthorization(SITE, url, 'zant')).toBe(isAccepted ? url : null);
});

const LINK = 'zant-wallet://tessamund/x-callback';

// Being a callback depends on scheme, host, path and the lack of a fragment; having an answer also
// needs exactly one state and one well-formed ticket. A bare link is therefore a callback without
// an answer, and 'a.b' fails because a ticket takes no dot.
test.each([
  [`${LINK}?state=s.zant~p&ticket=t-1_`, true, true],
  [`${LINK.replace('wallet', 'wallet-preview')}?ticket=t&state=s`, true, true],
  [LINK, true, false],
  [`${LINK}?state=s&ticket=a.b`, true, false],
  [`${LINK}?state=s&ticket=t&more=1`, true, false],
  [`${LINK}?state=s&ticket=t&state=s`, true, false],
  [`${LINK}?state=s&ticket=t#part`, false, false],
  [LINK.replace('tessamund', 'tessamund:8080'), false, false],
  [LINK.replace('zant-wallet', 'other-wallet'), false, false],
  ['/x-callback', false, false],
])('%s is a callback: %s, with an answer: %s', (url, isCallback, hasAnswer) => {
  expect(isTessamundXCallbackURL(url)).toBe(isCallback);
  expect(parseTessamundXCallbackURL(url) !== null).toBe(hasAnswer);
});

/**
 * Promise callbacks that are already queued run before setImmediate fires, so the page's then and
 * catch handlers are done after this.
 */
const settled = () => new Promise((resolve) => setImmediate(resolve));

test('the sibling’s pages hand over to X, and only they hear the answer', async () => {
  const page = openPage(SITE);
  page.run(buildTessamundXBridgeScript('zant'));
  page.run(`zantApp.openXAuthorization('u').then((value) => { answer = value; })`);
  // The id is random, so it is taken out and matched by pattern while the rest is compared
  // exactly.
  const { id = '', ...message } = page.posted[0] ?? {};
  expect(message).toEqual({
    type: 'tessamundX',
    payload: { method: 'openXAuthorization', params: { url: 'u' } },
  });
  expect(id).toMatch(/^tessamund-x:[a-z0-9]+$/);
  const answer = { state: 's', ticket: 't' };
  // The answer meant for another origin goes first: if this page took it, the request would be
  // settled with null and the ticket below could not be read.
  page.run(buildTessamundXAuthorizationResponse(id, null, OTHER_SITE?.origin ?? ''));
  page.run(buildTessamundXAuthorizationResponse(id, answer, SITE));
  await settled();
  expect(page.run('answer.ticket')).toBe('t');

  page.run(`zantApp.openX('u').catch((error) => { late = error.message; })`);
  // Exactly the time limit written into the script, after which the page rejects the request by
  // itself.
  page.passTime(300_000);
  await settled();
  expect(page.run('late')).toBe('X opening timed out');

  const other = openPage('https://dapp.example');
  other.run(buildTessamundXBridgeScript('zant'));
  expect(other.run('typeof zantApp')).toBe('undefined');
});

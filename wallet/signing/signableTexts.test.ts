/*
 * Checks who may have which text signed: web pages, told apart by origin, and messaging. Each row
 * gives a name, a text, the origins that may have it signed, and whether messaging may. The rows
 * go through proofs of ownership, logins that name the maker's host in various spellings, the
 * login statement on other sites, and ordinary texts.
 */
import { mayMessagingHaveSigned, mayPageHaveSigned } from './signableTexts';

const STRANGER = 'https://dapp.example';
const MAKER = 'https://activity.zanthorel.example';
const EVERYBODY = [STRANGER, 'https://shop.example:8443', MAKER];

const login = (host: string, statement = 'Sign in to Zanthorel') =>
  `${host} wants you to sign in with your Ethereum account:\n0xab\n\n${statement}\n\nNonce: 1`;

// Two rows mark the border: `dapp.example/.zanthorel.example` is left to the maker's page, because
// its end reads as the maker's host, while `notzanthorel.example` is open to all three origins,
// since without the dot it is another name.
test.each<[string, string, readonly string[], boolean]>([
  ['a proof of ownership', 'Zanthorel funds wallet ownership\nOperation: login', [], false],
  ['the same, written otherwise', '\r\n ZANTHOREL social wallet ownership \r\n', [], false],
  ['a login to the maker’s pages', login('activity.zanthorel.example'), [MAKER], false],
  ['the same without its statement', login('a.zanthorel.example', 'Hello'), [MAKER], true],
  ['the same, written otherwise', login(' HTTPS://Zanthorel.Example', 'Hello'), [MAKER], true],
  [
    'the same behind a stranger’s host',
    login('dapp.example/.zanthorel.example', 'Hi'),
    [MAKER],
    false,
  ],
  ['the same with a dot', login('zanthorel.example.', 'Hi'), [MAKER], false],
  ['the same encoded', login('activity%2ezanthorel.example', 'Hi'), [MAKER], true],
  ['the same with foreign dots', login('zanthorel。example%2e:8443', 'Hi'), [MAKER], false],
  ['the same with a hidden sign', login('zantho\u00adrel.example', 'Hi'), [MAKER], false],
  ['the same in foreign letters', login('ℤanthorel.example', 'Hi'), [MAKER], false],
  ['a login to a host with a like name', login('notzanthorel.example', 'Hi'), EVERYBODY, false],
  ['the statement alone', 'Welcome\n sign in to zanthorel\r\nNonce: 1', [MAKER], false],
  ['the statement for another site', login('dapp.example'), [STRANGER, MAKER], false],
  ['the same on a port', login('shop.example:8443'), ['https://shop.example:8443', MAKER], false],
  ['the messaging identity', 'Zanthorel messaging identity\nAddress: 0xab', [MAKER], true],
  ['a login to another site', login('www.shop.example', 'Welcome'), EVERYBODY, false],
  ['a login to nowhere', login('no host', 'Welcome'), EVERYBODY, false],
  ['anything else', 'I agree to the terms of Zanthorel', EVERYBODY, true],
])('%s: %j', (_name, text, pages, isForMessaging) => {
  // Filtering keeps the order of `EVERYBODY`, so a row has to list its origins in that order, with
  // `MAKER` last.
  expect(EVERYBODY.filter((origin) => mayPageHaveSigned(text, origin))).toEqual(pages);
  expect(mayMessagingHaveSigned(text)).toBe(isForMessaging);
});

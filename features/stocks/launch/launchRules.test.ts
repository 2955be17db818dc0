/*
 * Pins the rules around a launch address: which addresses sign in, how often a ticket may be used,
 * where the page may go afterwards and how its session is renewed, and besides these which e-mail
 * domains are accepted. Time is moved by hand through advanceClock, so the limits are met to the
 * millisecond.
 */
import { advanceClock } from '@/platform/clock/clock.node';
import { readPelvastraEmailDomains } from './emailScope';
import { parseLaunchUrl } from './launchUrl';
import { createPelvastraNavigationSession } from './navigationSession';
import { createPelvastraTicketGuard } from './ticketGuard';

const ORIGIN = 'https://stocks.example';
const HOME = `${ORIGIN}/home`;
const launchWith = (ssoToken: string) => ({
  uri: `${ORIGIN}/?ssoToken=${ssoToken}&userCode=u1&lang=en`,
  origin: ORIGIN,
});
const LAUNCH = launchWith('t1');

// Both parameters are needed, with more than blanks in them, and a second ssoToken is refused
// whether it is equal or only differs in case. The bare # is refused as well, though URL.hash is
// empty for it.
test.each([
  [`${ORIGIN}/?ssoToken=a&userCode=b`, true],
  [`HTTPS://stocks.example/p?x=1&ssoToken=a&userCode=b`, true],
  ['http://stocks.example/?ssoToken=a&userCode=b', false],
  [`${ORIGIN}/?ssoToken=a`, false],
  [`${ORIGIN}/?ssoToken=a&userCode=%20`, false],
  [`${ORIGIN}/?ssoToken=a&ssoToken=a&userCode=b`, false],
  [`${ORIGIN}/?ssoToken=a&SSOTOKEN=c&userCode=b`, false],
  [`${ORIGIN}/?ssoToken=a&userCode=b#`, false],
  ['https://stocks.example@evil.example/?ssoToken=a&userCode=b', false],
  ['https://stocks.example\\@evil.example/?ssoToken=a&userCode=b', false],
  [`${ORIGIN}/?ssoToken=a&userCode=b\u0001`, false],
])('%s signs in: %s', (address, expected) => {
  expect(parseLaunchUrl(address) !== null).toBe(expected);
});

test('a ticket opens one page within five minutes, and a full table refuses new ones', () => {
  const accepts = createPelvastraTicketGuard();
  // %20t1%20 is t1 with blanks around it and counts as the same ticket.
  expect([accepts(LAUNCH), accepts(LAUNCH), accepts(launchWith('%20t1%20'))]).toEqual([
    true,
    false,
    false,
  ]);
  // A fresh ticket, refused because its address isn't on the origin stated beside it.
  expect(accepts({ ...launchWith('t2'), origin: 'https://other.example' })).toBe(false);
  advanceClock(300_000);
  expect(accepts(LAUNCH)).toBe(true);
  // Together with t1 these 255 tickets make 256, which fills the table.
  for (let count = 1; count < 256; count += 1) accepts(launchWith(`many-${count}`));
  expect(accepts(launchWith('one-more'))).toBe(false);
  advanceClock(300_000);
  expect(accepts(launchWith('one-more'))).toBe(true);
});

test('the launch address loads once, then pages of its origin without a ticket', () => {
  const session = createPelvastraNavigationSession(LAUNCH);
  expect(session.shouldStart(HOME, true)).toBe(false);
  // The second argument false refuses even the launch address, while undefined is let through.
  expect(session.shouldStart(LAUNCH.uri, false)).toBe(false);
  expect(session.shouldStart(LAUNCH.uri, undefined)).toBe(true);
  expect(session.shouldStart(LAUNCH.uri, undefined)).toBe(false);
  expect(session.started(LAUNCH.uri)).toBe(true);

  const allowed = (url: string) => session.shouldStart(url, true) && session.started(url);
  expect(allowed(HOME)).toBe(true);
  expect(allowed(`${HOME}#/orders?page=2`)).toBe(true);
  for (const refused of [
    LAUNCH.uri,
    `${HOME}?ssotoken=x`,
    `${HOME}#/orders?userCode=x`,
    'https://other.example/',
    'http://stocks.example/',
  ]) {
    expect([refused, allowed(refused)]).toEqual([refused, false]);
  }
});

test('a redirect may stand in for the launch address once that was asked for', () => {
  const session = createPelvastraNavigationSession(LAUNCH);
  // Nothing may start before shouldStart has let the launch address through; after that a page of
  // the same origin without a ticket may start in its place.
  expect(session.started(HOME)).toBe(false);
  session.shouldStart(LAUNCH.uri, true);
  expect(session.started(HOME)).toBe(true);
});

test('a renewal reloads the current page once, within half a minute', () => {
  const session = createPelvastraNavigationSession(LAUNCH);
  const ticket = { ssoToken: 'new', userCode: 'u1' };
  const page = `${HOME}?tab=2`;
  const renewed = `${page}&ssoToken=new&userCode=u1`;
  // No renewal can be expected before the launch page has started.
  expect(session.expectRenewal(page, ticket)).toBe(false);
  session.shouldStart(LAUNCH.uri, true);
  session.started(LAUNCH.uri);
  expect(session.shouldStart(renewed, true)).toBe(false);

  expect([session.expectRenewal(page, ticket), session.expectRenewal(page, ticket)]).toEqual([
    true,
    false,
  ]);
  // One announcement is good for one shouldStart and one started.
  expect([session.shouldStart(renewed, true), session.shouldStart(renewed, true)]).toEqual([
    true,
    false,
  ]);
  expect([session.started(renewed), session.started(renewed)]).toEqual([true, false]);

  session.expectRenewal(page, ticket);
  // At exactly 30 seconds the announcement has lapsed.
  advanceClock(30_000);
  expect(session.shouldStart(renewed, true)).toBe(false);
  session.expectRenewal(page, ticket);
  // Calls the announced renewal off before its time is up.
  session.confirmSession();
  expect(session.shouldStart(renewed, true)).toBe(false);
});

// The 33 domains are valid in themselves and fail by number alone, one more than the 32 allowed. A
// label may not begin or end with a hyphen, and the last part needs at least two letters.
test.each([
  [['mail.example', 'a-b.co'], true],
  [[], false],
  [['Mail.example'], false],
  [['-a.example'], false],
  [['a-.example'], false],
  [['mail.e'], false],
  [['mail.example', 'mail.example'], false],
  [Array.from({ length: 33 }, (_, index) => `m${index}.example`), false],
  ['mail.example', false],
])('%j are domains: %s', (domains, expected) => {
  expect(readPelvastraEmailDomains(domains)).toEqual(expected ? domains : undefined);
});

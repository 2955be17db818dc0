/*
 * Pins down the order in which help links are chosen from the app config, and which texts are
 * turned away at each step.
 */
import { TELEGRAM_ORIGIN } from '@/config/deployment';
import { resolveMessagingSupportOptions } from './supportOptions';

// In the fourth row the hyphen rules out the handle, so the email is next. In the last, "me" is
// one character short and "help@example" has no dot after the @.
test.each([
  [{ support: ' MAILTO:help@a.example ' }, {}, 'MAILTO:help@a.example'],
  [{ support: 'ftp://a.example' }, { telegram: '@help_desk' }, `${TELEGRAM_ORIGIN}/help_desk`],
  [{}, { telegram: 'tg://resolve?domain=help' }, 'tg://resolve?domain=help'],
  [{}, { telegram: '@a-b', email: 'help@a.example' }, 'mailto:help@a.example'],
  [{}, { telegram: 'me', email: 'help@example' }, ''],
])('with the links %j and %j help is at "%s"', (links, support, contactUrl) => {
  expect(resolveMessagingSupportOptions({ links, support }).contactUrl).toBe(contactUrl);
});

test('tickets go to links only', () => {
  // "help_desk" would do as a Telegram handle, but tickets take only full links, so the help
  // center wins.
  const links = { feedback: 'help_desk', helpCenter: 'https://help.example' };
  expect(resolveMessagingSupportOptions({ links }).ticketUrl).toBe('https://help.example');
  expect(() => resolveMessagingSupportOptions({})).toThrow();
});

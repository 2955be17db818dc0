/*
 * Feeds one function with the kinds of failure messaging can meet, and checks which become the
 * fallback, which get a translated text and which are shown word for word. The rows share one
 * fallback key, so a row that expects FALLBACK says its own text must stay hidden.
 */
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { messagingErrorText } from './messagingErrorText';

const FALLBACK = 'Messages can’t be reached right now. Check your connection and try again.';

beforeAll(async () => {
  initI18n();
  // The expected texts are English, and the function itself compares errors with a translated
  // text, so the language has to be set before any row runs.
  await i18n.changeLanguage('en');
});

test.each([
  ['a code', 'IM_TRANSPORT_CONNECT_TIMEOUT', FALLBACK],
  ['a code with more behind it', new Error('SOCIAL_APP_UPGRADE_REQUIRED: 2.6.0'), FALLBACK],
  ['a status', 'HTTP 500', FALLBACK],
  ['the network', new TypeError('Network request failed'), FALLBACK],
  ['an answer that is no JSON', new SyntaxError('Unexpected token <'), FALLBACK],
  ['nothing', null, FALLBACK],
  ['an answer that says something else', new Error('IM follow response mismatch'), FALLBACK],
  ['a gateway’s page', new Error('Refresh failed. Try again later.'), FALLBACK],
  [
    'a text of messaging itself',
    '消息会话已切换',
    'Your messaging account has changed. Please try again.',
  ],
  ['the key of a text', new Error('social.messageTooLarge'), 'This message is too large to send.'],
  [
    'what the service says',
    new Error('You were removed from this group'),
    'You were removed from this group',
  ],
])('shows people %s in words', (_name, error, text) => {
  expect(messagingErrorText(error, 'social.messageConnectionUnavailable')).toBe(text);
});

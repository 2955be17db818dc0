/*
 * Checks which texts the message rules refuse, who may send links, and how a text is cut into
 * links and plain parts.
 */
import {
  canSendImMessageLinks,
  messagePolicyError,
  tokenizeNativeImMessageText,
} from './messageLinks';

const CONTACT = '请勿在群聊中发送联系方式';

// A mobile number needs a word boundary on both sides: the leading 9 in 913800000000 takes it
// away, while 话 leaves it. An account name needs five characters, so abc-1 counts and abcd
// doesn't.
test.each([
  ['看 WWW.a.example', 'social.messageLinksRestricted'],
  ['telegram.example/someone', 'social.messageLinksRestricted'],
  ['电话13800000000', CONTACT],
  ['单号 913800000000', undefined],
  ['加 wx ： abc-1', CONTACT],
  ['wx:abcd', undefined],
  ['扫码进群', '消息包含高风险引导内容，请修改后重试'],
  ['Hi', undefined],
])('whether "%s" may be sent', (text, error) => {
  expect(messagePolicyError(text)).toBe(error);
});

test('those who lead a group may send links there', () => {
  expect(messagePolicyError('https://a.example', true)).toBeUndefined();
  expect(canSendImMessageLinks('group', false, 'admin')).toBe(true);
  expect(canSendImMessageLinks('group', false, 'member')).toBe(false);
  expect(canSendImMessageLinks('private', false, 'owner')).toBe(false);
  expect(canSendImMessageLinks('private', true)).toBe(true);
});

// Marks cut from the end of a link become a part of their own, which is why ")," and " " come
// apart. Empty text still gives one part.
test.each([
  ['See https://a.example/b?c=1.', ['See ', '<https://a.example/b?c=1>', '.']],
  ['看www.a.example，再说', ['看', '<www.a.example>', '，再说']],
  [
    '(HTTP://a.example), Telegram.example/b',
    ['(', '<HTTP://a.example>', '),', ' ', '<Telegram.example/b>'],
  ],
  ['Hi', ['Hi']],
  ['', ['']],
])('finds the links in "%s"', (text, parts) => {
  const tokens = tokenizeNativeImMessageText(text);
  expect(tokens.map((token) => (token.kind === 'link' ? `<${token.text}>` : token.text))).toEqual(
    parts,
  );
});

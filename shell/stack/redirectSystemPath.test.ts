import { redirectSystemPath } from './redirectSystemPath';

const open = (path: string, initial = false) => redirectSystemPath({ path, initial });

test('the answer of the sibling service opens no screen', () => {
  const answer = 'zant-wallet://tessamund/x-callback?state=1&ticket=2';
  expect(open(answer)).toBe('');
  expect(open(answer, true)).toBe('/');
});

test.each([
  'zant-wallet://tessamund:80/x-callback',
  'zant-wallet://tessamund/x-callback#a',
  'zant-wallet://other/x-callback',
  '/dapp-browser?url=https%3A%2F%2Fone.example%2F%3Fa%3Db%2520c',
  '/select-token?next=/token/send-input-address',
])('%s is routed as it is', (path) => {
  expect(open(path)).toBe(path);
});

const LINK = 'zant-wallet://backup-wallet?recovery=1';

test.each([
  '/backup-wallet?walletId=a&recovery=1',
  '/backup-wallet?%72ecovery=1',
  '/backup-wallet?re\ncovery=1',
  '/backup-wallet%3Frecovery=1',
  '/backup-wallet?a=%zz&b=1%26recovery%3D1',
  `/select-network?next=${encodeURIComponent(encodeURIComponent('/backup-wallet?recovery=1'))}`,
  `zant-wallet://expo-development-client/?url=${encodeURIComponent(LINK)}`,
  '/token/send-input-address?scannedAddress=0x1',
  '/select-token?next=/token/send-input-address?scannedAddress=0x1',
  `/select-network?next=${encodeURIComponent('/token/send-input-address?scannedAddress=0x1')}`,
  '/im/groups/g?mentionUserId=u&mentionName=I%20sell',
])('%j neither asks for a recovery, names a recipient nor writes a message', (path) => {
  expect(open(path)).toMatch(/^[-:/a-z]+$/);
});

test.each([
  ['in its parameters', `/backup-wallet?a=%${'25'.repeat(20_000)}41`],
  ['before them', `/backup-wallet%${'25'.repeat(20_000)}3Frecovery=1`],
])('a link encoded without end, %s, is cut at once', (_, path) => {
  expect(open(path)).toBe('/backup-wallet');
});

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
  '/home',
])('%s is routed as it is', (path) => {
  expect(open(path)).toBe(path);
});

test.each([
  ['/show-mnemonic?walletId=a&recovery=1', '/show-mnemonic?walletId=a'],
  ['zant-wallet:///show-mnemonic?recovery=1', 'zant-wallet:///show-mnemonic'],
  ['/show-mnemonic?%72ecovery=1&recovery=1&walletId=a', '/show-mnemonic?walletId=a'],
  [
    `/select-network?next=${encodeURIComponent('/backup-wallet?recovery=1&walletId=a')}`,
    `/select-network?next=${encodeURIComponent('/backup-wallet?walletId=a')}`,
  ],
  [
    `/select-network?next=${encodeURIComponent(encodeURIComponent('/backup-wallet?recovery=1'))}`,
    `/select-network?next=${encodeURIComponent('/backup-wallet')}`,
  ],
  ['/select-network?next=/backup-wallet%253Frecovery=1', '/select-network?next=%2Fbackup-wallet'],
])('%s cannot ask for a recovery', (path, routed) => {
  expect(open(path)).toBe(routed);
});

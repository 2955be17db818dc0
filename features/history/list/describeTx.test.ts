/*
 * Checks the words and amounts that a history row shows, from the record and the address of the
 * viewer. Expected titles come from the same translations as the code, so changed wording does not
 * break the tests.
 */
import { TxStatus } from '@/config/network';
import type { TxRecordExt } from '@/payments/sent/txRecord';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { STRANGER, txRecord, WALLET } from '../testing/txFixtures';
import { describeTx, getTxStatusKey } from './describeTx';

beforeAll(initI18n);

/**
 * The fixture is sent from WALLET to STRANGER; passing another viewer turns the same record
 * around.
 */
const tell = (ext: TxRecordExt, currentAddress = WALLET, symbol = 'USDT') =>
  describeTx(txRecord(`0x${'e'.repeat(64)}`, { ext }), { currentAddress, symbol }, t);

test('a transfer reads differently for sender and recipient', () => {
  const transfer = { type: 'token_transfer', amount: '2.5' };
  // The upper-cased address still counts as the sender, so letter case must not matter.
  expect(tell(transfer, WALLET.toUpperCase())).toMatchObject({
    isOutgoing: true,
    title: t('home.send'),
    subtitle: `${t('web3.tx.to')} 0xbbbbbbbb...bbbbbbbb`,
    amounts: [{ text: '-2.5', symbol: 'USDT' }],
  });
  expect(tell(transfer, STRANGER)).toMatchObject({
    isOutgoing: false,
    title: t('home.receive'),
    subtitle: `${t('web3.tx.from')} 0xaaaaaaaa...aaaaaaaa`,
    amounts: [{ text: '+2.5', symbol: 'USDT' }],
  });
});

test('a swap names both sides where it knows them', () => {
  const given = { type: 'swap', sourceSymbol: 'A', sourceAmount: '1' };
  const both = { ...given, destinationSymbol: 'B', destinationAmount: '2' };
  expect(tell(both)).toMatchObject({
    subtitle: 'A → B',
    amounts: [
      { text: '-1', symbol: 'A' },
      { text: '+2', symbol: 'B' },
    ],
  });
  // With the destination unknown, the subtitle falls back to the hash and just one amount remains.
  expect(tell(given)).toMatchObject({
    subtitle: '0xeeeeeeee...eeeeeeee',
    amounts: [{ text: '-1' }],
  });
});

test.each([
  [{ dappUrl: 'https://www.shop.example/pay?x=1', dappName: 'Shop' }, 'shop.example'],
  [{ dappUrl: 'no address', method: '0x095ea7b3' }, '0x095ea7b3'],
  [{}, '0xbbbbbbbb...bbbbbbbb'],
  [{ type: 'approve', spender: WALLET }, '0xaaaaaaaa...aaaaaaaa'],
])('a call %j is told by "%s"', (ext, subtitle) => {
  // The cases walk down the fallbacks: host before name, then method, then recipient. An approval
  // shows its spender.
  expect(tell(ext)).toMatchObject({ subtitle, amounts: [] });
});

test('nobody is told that a payment failed before that is known', () => {
  expect(getTxStatusKey(TxStatus.TIMEOUT)).toBe('record.statusPending');
});

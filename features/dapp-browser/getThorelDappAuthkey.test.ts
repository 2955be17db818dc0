/*
 * Pins the exact text that is hashed and the fields returned with it, using Node's own SHA-256 as
 * an independent check.
 */
import { createHash } from 'node:crypto';
import { THOREL_DAPP_PASS } from '@/config/deployment';
import { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { getThorelDappAuthkey } from './getThorelDappAuthkey';

test('the key names coin, address and second as the maker’s dapps expect it', () => {
  // The 999 milliseconds show that the time is cut to whole seconds, not rounded.
  jest.spyOn(clock, 'now').mockReturnValue(1_767_225_600_999);
  expect(getThorelDappAuthkey({ address: '0xAb', network: Network.BSC })).toEqual({
    uid: 'BNB+0xAb',
    timestamp: 1_767_225_600,
    hash: createHash('sha256').update(`BNB+0xAb1767225600?${THOREL_DAPP_PASS}?`).digest('hex'),
  });
});

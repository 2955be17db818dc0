/*
 * Makes naming the user fail and checks that the opening of the app is still tracked.
 */
import { identifyUser, trackAppOpened } from '@/features/client-platform/analytics';
import { reportStart } from './reportStart';

jest.mock('@/features/client-platform/analytics');

test('the start is counted even when the user could not be named', async () => {
  jest.mocked(identifyUser).mockImplementation(() => {
    throw new Error('offline');
  });
  await reportStart('0x1');
  expect(trackAppOpened).toHaveBeenCalledTimes(1);
});

/*
 * Follows the Bluetooth question through one start of the app, in a single test because the module
 * remembers that it has asked.
 */
import { setAppStatus } from '@/platform/app-state/appState.node';
import { bluetoothPermission } from '@/platform/call-audio/bluetoothPermission.node';
import { prepareBluetoothAudio } from './prepareBluetoothAudio';

test('the question comes once, to somebody who sees it, and no answer stops the sound', async () => {
  const ask = jest.spyOn(bluetoothPermission, 'request').mockRejectedValue(new Error('No answer'));
  setAppStatus('background');
  await prepareBluetoothAudio();
  expect(ask).not.toHaveBeenCalled();
  setAppStatus('active');
  // Both calls run before there is an answer, yet they share one question, and its failure reaches
  // neither.
  await Promise.all([prepareBluetoothAudio(), prepareBluetoothAudio()]);
  await prepareBluetoothAudio();
  expect(ask).toHaveBeenCalledTimes(1);
});

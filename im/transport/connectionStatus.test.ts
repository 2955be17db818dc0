/*
 * Checks that the connection's revision moves with each change of status and each reset, and stays
 * when the same status is reported again.
 */
import { ImConnectionStatus } from '../model/imEnums';
import {
  getImConnectionRevision,
  isImConnected,
  resetImConnectionStatus,
  updateImConnectionStatus,
} from './connectionStatus';

test('each period of the connection has a revision of its own', () => {
  const revisions = [getImConnectionRevision()];
  const steps = [
    () => updateImConnectionStatus(ImConnectionStatus.CONNECTED),
    () => updateImConnectionStatus(ImConnectionStatus.NETWORK_UNAVAILABLE),
    () => updateImConnectionStatus(ImConnectionStatus.CONNECTED),
    resetImConnectionStatus,
    resetImConnectionStatus,
  ];
  for (const step of steps) {
    step();
    revisions.push(getImConnectionRevision());
  }
  // Six values, the first and one after each step, all differ: even the second reset counts,
  // though the status was cleared already.
  expect(new Set(revisions).size).toBe(revisions.length);
  expect(isImConnected()).toBe(false);

  updateImConnectionStatus(ImConnectionStatus.CONNECTED);
  const revision = getImConnectionRevision();
  updateImConnectionStatus(ImConnectionStatus.CONNECTED);
  expect([getImConnectionRevision(), isImConnected()]).toEqual([revision, true]);
});

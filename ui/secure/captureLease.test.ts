/*
 * Checks how leases share one block on screen capture, reading `captureTags` once the queued
 * platform calls have run.
 */
import { screenCapture } from '@/platform/screen-capture/screenCapture';
import { captureTags } from '@/platform/screen-capture/screenCapture.node';
import { holdCaptureLease } from './captureLease';

/**
 * The 20 ms outlast the 10 ms by which the second test delays "allow".
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

test('capture is allowed only when the last holder has gone', async () => {
  const closeScreen = holdCaptureLease();
  const closeDialog = holdCaptureLease();
  closeDialog();
  // Giving the same lease back twice counts once; otherwise the holders would go 2, 1, 0 while
  // `closeScreen` is still held.
  closeDialog();
  await settle();
  expect(captureTags.size).toBe(1);
  closeScreen();
  await settle();
  expect(captureTags.size).toBe(0);
});

test('a slow "allow" does not undo the "prevent" that follows it', async () => {
  const leave = holdCaptureLease();
  await settle();
  const { allow } = screenCapture;
  jest.spyOn(screenCapture, 'allow').mockImplementationOnce(async (tag) => {
    await new Promise((resolve) => setTimeout(resolve, 10));
    await allow(tag);
  });
  leave();
  await Promise.resolve();
  const leaveNext = holdCaptureLease();
  await settle();
  expect(captureTags.size).toBe(1);
  leaveNext();
});

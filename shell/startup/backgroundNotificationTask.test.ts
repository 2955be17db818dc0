/*
 * Checks how the payload is read from the shapes a task call can have, and that importing the
 * module is enough to define the task.
 */
import { runBackgroundNotificationTask } from '@/platform/notifications/backgroundTask.node';
import { CLIENT_BACKGROUND_NOTIFICATION_TASK, taskPayloadData } from './backgroundNotificationTask';

test.each([
  ['the push itself', { data: { type: 'a' } }, { type: 'a' }],
  ['its text', { data: { dataString: '{"type":"a"}', other: 1 } }, { type: 'a' }],
  ['broken text', { data: { dataString: '{' } }, null],
  ['a tap', { actionIdentifier: 'open', data: { type: 'a' } }, null],
  ['nothing', null, null],
])('reads the payload from %s', (_name, taskData, payload) => {
  expect(taskPayloadData(taskData)).toEqual(payload);
});

test('the task is there once the module has loaded', async () => {
  const run = (call: { data: unknown; error: { message: string } | null }) =>
    runBackgroundNotificationTask(CLIENT_BACKGROUND_NOTIFICATION_TASK, call);
  // The same numbers as the module's own outcome constants, which it doesn't export.
  const NO_DATA = 1;
  const FAILED = 3;
  // The type 'other' is neither an update notice nor an unread event, so both handlers pass.
  expect(await run({ data: { data: { type: 'other' } }, error: null })).toBe(NO_DATA);
  expect(await run({ data: null, error: { message: 'broken' } })).toBe(FAILED);
});

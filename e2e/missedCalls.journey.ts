import { deepEqual } from 'node:assert/strict';
import { callFromChat, joinMessages, passPollGap, waitForMedia } from './support/calls';
import type { AppUnderTest } from './support/journey';
import { until } from './support/until';

export const name = 'a call that is over never rings again, whatever answer gets lost';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin } = app;
  const { calls, friend, friendPhone } = standin.messaging;
  const button = (label: string) => page.getByRole('button', { name: label, exact: true });
  const loseAnswer = (action: string) =>
    standin.faults.add({ path: `*/private-calls/${action}`, loseAnswer: true, times: 1 });
  const isOver = async () => {
    await passPollGap(page);
    await button('Hang up').or(button('Decline')).waitFor({ state: 'detached' });
    await passPollGap(page);
  };

  await page.clock.install();
  await joinMessages(app);
  friend.write('I will call you');
  await button('Mei, 1 unread message').click();
  await button('Attachments and more').waitFor();
  loseAnswer('end');
  friendPhone.call('audio');
  await button('Decline').click();
  await until(() => calls.latest.status === 'ended');
  await isOver();

  friendPhone.call('audio');
  await button('Accept').waitFor();
  calls.answer(calls.latest);
  await isOver();
  friendPhone.hangUp();

  await passPollGap(page);
  loseAnswer('accept');
  friendPhone.call('audio');
  await button('Accept').click();
  await passPollGap(page);
  await waitForMedia(page, 'sound');
  await until(() => calls.latest.status === 'connected');
  friendPhone.hangUp();
  await isOver();

  loseAnswer('prepare');
  await callFromChat(page, 'Voice call');
  await page.getByText('The call couldn’t be started. Please try again.').waitFor();
  await callFromChat(page, 'Voice call');
  await page.getByText('Calling…').waitFor();
  friendPhone.decline();
  await isOver();
  deepEqual(
    friend.messages().map(({ content }) => content.outcome),
    [undefined, 'rejected', 'failed', 'completed', 'rejected'],
  );
}

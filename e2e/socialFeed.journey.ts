import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  'people publish a post with a picture, and like, save, discuss, report and delete posts though each answer gets lost once';
export const deployment = 'open';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors, open } = app;
  const { friend, relationships, feed } = standin.messaging;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = (label: string) => page.getByRole('textbox', { name: label });
  const dialog = page.getByRole('dialog');
  /** The service does it, and the app doesn't hear of it. */
  const loseAnswer = (path: string, method: string) =>
    standin.faults.add({ path: `*/social/${path}`, method, loseAnswer: true, times: 1 });
  const confirm = async (asking: string, label: string) => {
    await button(asking).click();
    await dialog.last().getByRole('button', { name: label, exact: true }).click();
  };

  await createWallet(app);
  const user = await openMessages(app);
  relationships.follow(user, friend.person);
  const theirs = feed.publish(friend.person, { content: 'Snow on the hills' });
  await open('/im/social/feed');
  await page.getByText('Snow on the hills').waitFor();

  for (const [path, label] of [
    ['like', 'Like'],
    ['favorite', 'Save'],
  ] as const) {
    loseAnswer(`posts/*/${path}`, 'POST');
    await button(`${label}, 0`).click();
    await button(/Try again/).waitFor();
    await button(`${label}, 0`).click();
    await button(`${label}, 1`).waitFor();
  }
  equal(theirs.likes.size + theirs.favorites.size, 2);

  loseAnswer('posts/*/report', 'POST');
  await confirm('Report post', 'Send report');
  await button(/Try again/).waitFor();
  await confirm('Report post', 'Send report');
  await page.getByText('Report sent').waitFor();

  await button('Comments, 0').click();
  await field('Write a comment').fill('How deep?');
  loseAnswer('posts/*/comments', 'POST');
  await button('Send comment').click();
  await until(() => theirs.comments.length === 1);
  await page.getByRole('alert').filter({ hasText: 'didn’t work' }).waitFor();
  equal(await field('Write a comment').inputValue(), 'How deep?');
  await button('Send comment').click();
  await dialog.getByText('How deep?').waitFor();
  loseAnswer('comments/*', 'DELETE');
  await confirm('Delete comment', 'Delete');
  await until(() => theirs.comments.length === 1);
  await confirm('Delete comment', 'Delete');
  await dialog.getByText('There are no comments yet.').waitFor();
  await dialog.getByRole('button', { name: 'Close' }).last().click();

  await field('What’s new?').fill('Hello all');
  await page.getByRole('checkbox', { name: '@Mei' }).first().click();
  const choosing = page.waitForEvent('filechooser');
  await button('Add media').click();
  const buffer = await page.screenshot();
  await (await choosing).setFiles({ name: 'hills.png', mimeType: 'image/png', buffer });
  await button('Delete').waitFor();
  await button('Publish').click();
  await until(() => feed.posts.length === 2);
  const [mine] = feed.posts;
  equal(mine?.mediaUrls.length, 1);
  deepEqual(mine?.mentions, [friend.person.socialUid]);

  await open(`/im/social/post/${mine?.id}`);
  await button('Like, 0').click();
  await button('Like, 1').waitFor();
  loseAnswer('posts/*', 'DELETE');
  await confirm('Delete post', 'Delete');
  await button(/Try again/).waitFor();
  await confirm('Delete post', 'Delete');
  await page.getByText('This post has been deleted or never existed.').waitFor();
  await open('/im/social/post/0');
  await page.getByText('This post has been deleted or never existed.').waitFor();
  deepEqual(feed.posts, [theirs]);
  deepEqual(
    errors.filter((error) => !/net::|status of 404/.test(error)),
    [],
  );
}

import { deepEqual, equal } from 'node:assert/strict';
import type { AppUnderTest } from './support/journey';
import { openMessages } from './support/messaging';
import { until } from './support/until';
import { createWallet } from './support/wallet';

export const name =
  "people join a group's topic, answer and show pictures there, no word is lost or said twice, and whoever is sent away lands where they may be";

const SEND = '/wallet-app/v2/im/transport/messages/send';

export async function steps(app: AppUnderTest): Promise<void> {
  const { page, standin, errors } = app;
  const { friend, groups, desk, topics } = standin.messaging;
  const { person } = friend;
  const button = (label: string | RegExp) => page.getByRole('button', { name: label });
  const field = page.getByRole('textbox', { name: 'Write a message' });

  await createWallet(app);
  const user = await openMessages(app);
  const group = groups.create(person, { name: 'Hikers' });
  desk.join(user, group);
  friend.write('In the valley', { in: group.id });
  const topic = topics.create(group, person, { title: 'Huts' });
  const { talk } = topic;
  for (const greeting of ['Hello', 'Good morning']) talk.write(person, greeting);
  const first = talk.write(person, 'The hut is open');
  const said = () => talk.messages.map(({ content }) => content.content);
  const send = async (text: string) => {
    await field.fill(text);
    await button('Send').click();
  };

  await app.open(`/im/groups/${group.id}/topics/${topic.id}`);
  await button('Join').click();
  const hut = page.getByText('The hut is open', { exact: true });
  await hut.waitFor();
  equal(new URL(page.url()).pathname, `/im/groups/${group.id}`);
  await until(() => talk.sideOf(user).readSequence === first.sequence);

  await hut.click({ delay: 600 });
  await button('Reply').click();
  await send('Until when?');
  await until(() => said().includes('Until when?'));
  const answer = talk.messages.at(-1)?.content.referenceMessage;
  deepEqual(answer, { messageUId: first.messageId });

  await field.fill('Ask ');
  await field.pressSequentially('@Me');
  await button('@Mei').click();
  await button('Send').click();
  await until(() => said().includes('Ask @Mei'));
  const { mentionedInfo } = talk.messages.at(-1)?.content ?? {};
  deepEqual(mentionedInfo, { type: 2, userIdList: [person.userId] });

  await field.fill('Nobody cuts me');
  const countReads = () =>
    standin.requests.filter(({ path }) => path.endsWith(`/topics/${topic.id}`)).length;
  const reads = countReads();
  desk.announceTitles(group);
  await until(() => countReads() > reads);
  await page.keyboard.type(' short');
  await button('Send').click();
  await until(() => said().includes('Nobody cuts me short'));

  const choosing = page.waitForEvent('filechooser');
  await button('Attachments and more').click();
  await page.getByRole('button', { name: 'Photo', exact: true }).click();
  await (await choosing).setFiles({
    name: 'hut.png',
    mimeType: 'image/png',
    buffer: await page.screenshot(),
  });
  await page.getByText('hut.png').waitFor();
  standin.faults.add({ path: SEND, loseAnswer: true, times: 1 });
  await button('Send').last().click();
  await button('Open picture').waitFor();
  await page.getByText('Not sent yet').waitFor({ state: 'hidden' });
  equal(await page.getByText('couldn’t be sent').count(), 0);
  equal(talk.messages.filter(({ objectName }) => objectName === 'RC:ImgMsg').length, 1);

  const slip = talk.write(person, 'It costs a fortune');
  await page.getByText('It costs a fortune').waitFor();
  talk.recall(person, slip.messageId);
  await page.getByText('Message recalled').waitFor();

  standin.faults.add({ path: SEND, status: 0, times: 1 });
  await send('With my dog');
  await page.getByText('Not sent yet').waitFor();
  standin.faults.add({ path: SEND, status: 422, times: 1 });
  await button('Send again').click();
  await button('Discard').click();
  await page.getByText('Not sent yet').waitFor({ state: 'hidden' });
  await send('Without my dog');
  await until(() => said().includes('Without my dog'));
  deepEqual(
    said().filter((text) => String(text).includes('dog')),
    ['Without my dog'],
  );

  standin.faults.add({ path: SEND, delay: 1500, times: 1 });
  await send('Bye');
  await button('Back').click();
  await until(() => said().includes('Bye'));

  const openAgain = async () => {
    await app.open(`/im/groups/${group.id}/topics/${topic.id}`);
    await page.getByText('Bye').last().waitFor();
  };
  await openAgain();
  topic.kicked.add(user);
  topics.change(topic, {});
  await page.getByText('In the valley').last().waitFor();
  topic.kicked.delete(user);
  await openAgain();
  desk.kick(person, group, user);
  await page.waitForURL((url) => url.pathname === '/im');
  deepEqual(
    errors.filter((error) => !error.includes('Failed to load resource')),
    [],
  );
}

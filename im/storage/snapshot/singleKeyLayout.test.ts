/*
 * Checks that the single-record layout writes one key, trims a long chat without losing its draft,
 * and refuses a record whose scope is another key.
 */
import { manyMessages, unsentMessage } from '@/im/model/testing/messageFixtures';
import { recordStore } from '@/platform/record-store/recordStore';
import { restoreSnapshot } from './restoreSnapshot';
import { createSingleKeyLayout } from './singleKeyLayout';

test('the whole state lies in one record, with 300 sent messages of each chat', async () => {
  const layout = createSingleKeyLayout(recordStore, () => false);
  const key = 'native-im-cache:v1:me';
  // Time 0 makes the draft the oldest message, the first to go if the window counted by age alone.
  const draft = unsentMessage({ id: 'draft', sentTime: 0 });
  await layout.write(key, {
    version: 1,
    scope: key,
    updatedAt: 1,
    conversations: [],
    messages: new Map([
      ['private:you', [draft, ...manyMessages(301)]],
      ['private:unlisted', manyMessages(2)],
    ]),
    groups: [],
    privateConversations: [],
    profiles: new Map(),
  });
  expect(await recordStore.keys('')).toEqual([key]);
  const stored = await layout.read(key);
  const { messages } = restoreSnapshot(key, stored ?? (await layout.salvage(key)));
  // No conversation is listed, so a chat is kept only for its unsent message, and
  // `private:unlisted` has none.
  expect([...messages.keys()]).toEqual(['private:you']);
  expect(
    messages
      .get('private:you')
      ?.map(({ id }) => id)
      .slice(0, 2),
  ).toEqual(['draft', 'm2']);
  // Of 301 sent messages `m1` falls out; the 300 left and the draft make 301 again.
  expect(messages.get('private:you')).toHaveLength(301);
});

test('a record of another account is refused', async () => {
  await recordStore.set(
    'native-im-cache:v1:other',
    '{"version":1,"scope":"native-im-cache:v1:me"}',
  );
  const layout = createSingleKeyLayout(recordStore, () => false);
  await expect(layout.read('native-im-cache:v1:other')).rejects.toThrow(
    'Invalid IM cache snapshot',
  );
});

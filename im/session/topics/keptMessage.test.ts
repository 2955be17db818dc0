/*
 * Damages a kept message in the record store and checks that loading gives null and that a message
 * can be reserved again afterwards.
 */
import { recordStore } from '@/platform/record-store/recordStore';
import { createKeptMessage } from './keptMessage';

const message = {
  id: 'abcdefgh',
  payload: { objectName: 'RC:TxtMsg', content: { content: 'Hi' } },
};

test('a damaged record is in the way of no other message', async () => {
  const kept = createKeptMessage('owner', 'message:CHANNEL:t1');
  await kept.reserve(message);
  expect(await kept.load()).toEqual(message);
  const [key = ''] = await recordStore.keys('community-pending:');
  const text = await recordStore.get(key);
  // First a text that is no JSON, then a record that can be parsed but holds another message than
  // the one reserved.
  for (const damaged of ['{', text?.replace('RC:TxtMsg', 'RC:Other') ?? '']) {
    await recordStore.set(key, damaged);
    expect(await kept.load()).toBeNull();
    expect(await kept.reserve(message)).toEqual(message);
  }
});

/*
 * Writes a long group chat, pages back through it, then opens it anew under three conditions and
 * has loadBackTo fetch the message near the top of what was held before. Each opening ends the one
 * before it, so it starts from a new session of the same world.
 */
import '@/tools/standin/startStandinForApp';
import { startChatWorld } from '@/tools/standin/messaging/testing/startChatWorld';
import { loadBackTo } from './loadBackTo';

test('a chat opens far up again without a gap, with and without a connection', async () => {
  const world = await startChatWorld();
  const targetId = world.createGroup().id;
  const start = Date.now() + 1000;
  const { friend } = world.messaging;
  const texts = Array.from({ length: 200 }, (_, index) => `${index}`);
  const chat = { kind: 'group', targetId } as const;
  let chats = await world.open(() => {
    for (const [index, text] of texts.entries()) {
      // Three messages share each time, as 0 to 2 do, so time alone can't order them.
      friend.write(text, { in: targetId, at: start + Math.floor(index / 3) });
    }
  });
  await chats.loadConversation('group', targetId);
  while (chats.messagesOf('group', targetId).length < 150) {
    await chats.loadConversation('group', targetId, { earlier: true });
  }
  // Not the first one held: loadBackTo goes on loading while its message is in the first row.
  const left = chats.messagesOf('group', targetId)[5];
  if (!left) throw new Error('Nothing was loaded');
  const openings = [
    { connection: 'connected' },
    { connection: 'reconnecting' },
    // The service then has nothing newer than what this phone has shown.
    { connection: 'connected', localOnly: true },
  ] as const;
  for (const { connection, ...options } of openings) {
    chats.end();
    chats = await world.open();
    chats.writer.write({ connection });
    await chats.loadConversation('group', targetId, options);
    await loadBackTo(chat, left.id, chats.store.getSnapshot);
    const loaded = chats
      .messagesOf('group', targetId)
      .flatMap(({ text, system }) => (system ? [] : [text]));
    expect(loaded).toContain(left.text);
    // With 160 texts loaded, these must be 40 to 199 in order. A short run of the latest would
    // pass too, hence the check before.
    expect(loaded).toEqual(texts.slice(-loaded.length));
  }
  chats.end();
  await world.end();
});

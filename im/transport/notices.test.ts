import '@/tools/standin/startStandinForApp';
import { ImConversationType } from '@/im/model/imEnums';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';

test('what the service itself tells arrives, as no chat', async () => {
  const { messaging, person, heard, until, start, end } = await startEngineWorld();
  await start();
  // The notice is sent only once the person is connected, so that it arrives over the live
  // connection.
  await until(() => messaging.realtime.isConnected(person.userId));
  messaging.notices.send(person, { type: 'im.follow', title: 'Mei', body: 'Follows you' });
  await until(() => heard.length > 0);
  expect(heard).toMatchObject([
    {
      conversationType: ImConversationType.SYSTEM,
      objectName: 'ZANT:BizNtf',
      fields: { version: 1, type: 'im.follow', title: 'Mei' },
    },
  ]);
  await end();
});

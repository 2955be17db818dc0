import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let phone: Phone;
beforeAll(async () => {
  standin = await startStandin(0);
  phone = await signInPhone(standin.origin);
});
afterAll(() => standin.close());

/**
 * The approval policy makes friend.join leave a request for the owner to decide, on which the
 * first test relies.
 */
const TERMS = {
  name: 'Readers',
  official: false,
  readOnly: false,
  visibility: 'public',
  joinPolicy: 'approval',
};

test('a group is made once, takes in whom its owner approves, and silences them', async () => {
  const { friend } = standin.messaging;
  // A function, so that the same requestId can be sent twice: the second call has to give back the
  // first group, still with one member.
  const create = () => phone.ask('POST /groups', { requestId: 'one', ...TERMS });
  const { id: groupId } = (await create()).group;
  const group = { id: groupId, role: 'owner', memberCount: 1 };
  expect(await create()).toMatchObject({ group });
  friend.join(groupId);
  const { requests } = await phone.ask(`GET /groups/join-requests?groupId=${groupId}`);
  expect(requests).toMatchObject([{ userId: friend.person.userId }]);
  // The owner decides by the requestId from the list, so the friend has to ask before the list is
  // fetched.
  const [{ requestId }] = requests;
  await phone.ask('POST /groups/join-requests/decision', { requestId, action: 'approve' });
  friend.write('Here I am', { in: groupId });
  const { userId } = friend.person;
  const mute = { groupId, userId, muted: true, minutes: 10 };
  await phone.ask('PUT /group-members/mute', mute);
  // The same call went through before the mute, so the throw comes from the ten minutes of
  // silence.
  expect(() => friend.write('Still here', { in: groupId })).toThrow('You may not write');
  expect(
    await phone.ask('POST /group-members', { groupId, mode: 'page', page: 1, pageSize: 30 }),
  ).toMatchObject({ members: [{ role: 'owner' }, { userId, muted: true }], hasMore: false });
});

test('a group comes as its member has named it, with the news of its topics, and slows people down', async () => {
  const { friend, groups, desk, people, topics } = standin.messaging;
  const group = groups.create(friend.person);
  const me = people.get(phone.userId);
  desk.join(me, group);
  await phone.ask(`PUT /groups/${group.id}/preferences`, { remark: 'Tea', groupNickname: 'Cup' });
  const listed = (await phone.ask('GET /groups')).groups;
  expect(listed).toContainEqual(expect.objectContaining({ id: group.id, remark: 'Tea' }));
  const members = { groupId: group.id, mode: 'selected', userIds: [phone.userId] };
  expect(await phone.ask('POST /group-members', members)).toMatchObject({
    members: [{ groupNickname: 'Cup' }],
  });

  const topic = topics.create(group, friend.person, { title: 'Leaves' });
  // Joining the topic comes before the friend's message, which is then expected to count as one
  // unread topic for this person.
  topic.members.add(me);
  topic.talk.write(friend.person, 'Green');
  const { conversations } = await phone.ask('GET /transport/conversations/list');
  expect(conversations).toContainEqual(
    expect.objectContaining({
      targetId: group.id,
      topicsCount: 1,
      topicsUnreadCount: 1,
      latestTopic: expect.objectContaining({ id: topic.id, title: 'Leaves' }),
    }),
  );

  // With thirty seconds between messages w1 goes through, and w2, sent right after it, is refused
  // with 403. The differing clientMessageId makes w2 a message of its own and not a repeat of w1.
  group.rules.slowModeSeconds = 30;
  const write = (clientMessageId: string) =>
    phone.ask('POST /transport/messages/send', {
      conversationType: 'GROUP',
      targetId: group.id,
      clientMessageId,
      objectName: 'RC:TxtMsg',
      content: { content: 'Hi' },
    });
  expect(await write('w1')).toMatchObject({ deliveryStatus: 'sent' });
  expect(await write('w2')).toMatchObject({ status: 403 });
});

test('whoever has left a group may still clear its history, but tells its members nothing', async () => {
  const { friend, groups, desk, people } = standin.messaging;
  const group = groups.create(friend.person);
  desk.join(people.get(phone.userId), group);
  const place = { conversationType: 'GROUP', targetId: group.id };
  const notice = { operation: 'GroupDataChanged', data: { groupId: group.id } };
  const message = { clientMessageId: 'n1', objectName: 'RC:GrpNtf', content: notice };
  const send = () => phone.ask('POST /transport/messages/send', { ...place, ...message });
  // A member gets 400 for this notice. After leaving, the very same call gives 403, which shows
  // that membership is checked before the kind of message.
  expect(await send()).toMatchObject({ status: 400 });
  expect(() => friend.send('RC:RcCmd', { messageUId: 'm1' })).toThrow('Only the service');
  await phone.ask('POST /groups/leave', { groupId: group.id });
  const clear = { ...place, clearHistory: true };
  expect(await phone.ask('POST /transport/conversations/settings', clear)).toEqual({});
  expect(await send()).toMatchObject({ status: 403 });
});

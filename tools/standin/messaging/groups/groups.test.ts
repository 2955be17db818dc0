import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let phone: Phone;
beforeAll(async () => {
  standin = await startStandin(0);
  phone = await signInPhone(standin.origin);
});
afterAll(() => standin.close());

const TERMS = {
  name: 'Readers',
  official: false,
  readOnly: false,
  visibility: 'public',
  joinPolicy: 'approval',
};

test('a group is made once, takes in whom its owner approves, and silences them', async () => {
  const { friend } = standin.messaging;
  const create = () => phone.ask('POST /groups', { requestId: 'one', ...TERMS });
  const { id: groupId } = (await create()).group;
  const group = { id: groupId, role: 'owner', memberCount: 1 };
  expect(await create()).toMatchObject({ group });
  friend.join(groupId);
  const { requests } = await phone.ask(`GET /groups/join-requests?groupId=${groupId}`);
  expect(requests).toMatchObject([{ userId: friend.person.userId }]);
  const [{ requestId }] = requests;
  await phone.ask('POST /groups/join-requests/decision', { requestId, action: 'approve' });
  friend.write('Here I am', { in: groupId });
  const { userId } = friend.person;
  const mute = { groupId, userId, muted: true, minutes: 10 };
  await phone.ask('PUT /group-members/mute', mute);
  expect(() => friend.write('Still here', { in: groupId })).toThrow('You may not write');
  expect(
    await phone.ask('POST /group-members', { groupId, mode: 'page', page: 1, pageSize: 30 }),
  ).toMatchObject({ members: [{ role: 'owner' }, { userId, muted: true }], hasMore: false });
});

test('whoever has left a group may still clear its history, but tells its members nothing', async () => {
  const { friend, groups, desk, people } = standin.messaging;
  const group = groups.create(friend.person);
  desk.join(people.get(phone.userId), group);
  const place = { conversationType: 'GROUP', targetId: group.id };
  const notice = { operation: 'GroupDataChanged', data: { groupId: group.id } };
  const message = { clientMessageId: 'n1', objectName: 'RC:GrpNtf', content: notice };
  const send = () => phone.ask('POST /transport/messages/send', { ...place, ...message });
  expect(await send()).toMatchObject({ status: 400 });
  await phone.ask('POST /groups/leave', { groupId: group.id });
  const clear = { ...place, clearHistory: true };
  expect(await phone.ask('POST /transport/conversations/settings', clear)).toEqual({});
  expect(await send()).toMatchObject({ status: 403 });
});

import { type Standin, startStandin } from '../../startStandin';
import { type Phone, signInPhone } from '../testing/signInPhone';

let standin: Standin;
let phone: Phone;
beforeAll(async () => {
  standin = await startStandin(0);
  phone = await signInPhone(standin.origin);
});
afterAll(() => standin.close());

test("a stranger's first message is a request, decided once and on its current state", async () => {
  const { friend, people, relationships } = standin.messaging;
  // Makes the friend a stranger to the phone, so that the message becomes a request.
  relationships.unfollow(people.get(phone.userId), friend.person);
  friend.write('Do you know me?');
  const { requests } = await phone.ask('GET /private/requests?view=pending');
  const { userId } = friend.person;
  expect(requests).toMatchObject([
    { userId, incomingRequest: true, allowedByMe: false, preview: [{ text: 'Do you know me?' }] },
  ]);
  // The version comes from the list read above and stays the same in each call. Only the request
  // id differs, which tells a repeated call from a new decision.
  const decide = (requestId: string) =>
    phone.ask('POST /private/governance/decision', {
      requestId,
      targetUserId: userId,
      action: 'allow',
      expectedVersion: requests[0].permissionVersion,
    });
  const decided = await decide('one');
  expect(decided).toMatchObject({ requestStatus: 'allowed', canSendAttachments: true });
  // The same request id gets the first answer again, although the version has moved on since.
  expect(await decide('one')).toEqual(decided);
  // A new request id with the old version is a conflict: the decision was made on a state that is
  // gone.
  expect(await decide('two')).toMatchObject({ status: 409 });
});

test('a removed chat comes back when that is undone, or with the next message', async () => {
  const { friend } = standin.messaging;
  friend.write('One');
  const change = (fields: object) =>
    phone.ask('POST /private/conversations/removal', {
      targetUserId: friend.person.userId,
      ...fields,
    });
  const count = async () =>
    (await phone.ask('GET /transport/conversations/list')).conversations.length;
  const { removedAt } = await change({ action: 'remove', requestId: 'remove' });
  expect(await count()).toBe(0);
  // The undo names the removal by the time that the removal answered with.
  await change({ action: 'undo', requestId: 'undo', removedAt });
  expect(await count()).toBe(1);
  await change({ action: 'remove', requestId: 'again' });
  // No undo this time: the new message alone brings the chat back.
  friend.write('Two');
  expect(await count()).toBe(1);
});

test('following back lets a first message in, and blocking ends the following on both sides', async () => {
  const { people, relationships, friend } = standin.messaging;
  const stranger = people.add('Ann', 'ann');
  const me = people.get(phone.userId);
  // Only the stranger follows so far, so the message below is sent before both follow each other.
  relationships.follow(stranger, me);
  friend.write('May I?', { as: stranger, in: phone.userId });
  const { socialUid, userId } = stranger;
  // Now both follow each other, which allows the chat without a decision on the request.
  await phone.ask('POST /social/follow', { socialUid });
  const governance = await phone.ask(`GET /private/governance?userId=${userId}`);
  expect(governance).toMatchObject({ allowedByMe: true, incomingRequest: false });
  expect(await phone.ask('GET /private/requests?view=pending')).toMatchObject({ requests: [] });
  const blocked = await phone.ask('POST /social/block', { socialUid });
  // Both directions are gone, although only the phone's owner blocked.
  expect(blocked).toMatchObject({ blocked: true, following: false, follower: false });
});

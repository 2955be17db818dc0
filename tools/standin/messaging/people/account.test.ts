import { type Standin, startStandin } from '../../startStandin';
import { signInPhone } from '../testing/signInPhone';

let standin: Standin;
beforeEach(async () => {
  standin = await startStandin(0);
});
afterEach(() => standin.close());

test('whoever holds too little comes in with enough, or through an open bypass', async () => {
  const { activation } = standin.messaging;
  activation.threshold = '10';
  activation.holding = '2.5';
  const newcomer = await signInPhone(standin.origin);
  const refused = { status: 403 };
  expect(await newcomer.ask('GET /bootstrap')).toMatchObject(refused);
  // The amount still lacking is 10 - 2.5 = 7.5, given as text.
  expect(await newcomer.ask('GET /social/activation')).toMatchObject({
    activation: { activated: false, eligible: false, remainingUsd: '7.5' },
  });
  activation.bypassEndsAt = '2999-01-01T00:00:00Z';
  expect(await newcomer.ask('GET /bootstrap')).not.toMatchObject(refused);

  activation.bypassEndsAt = '';
  // Exactly the threshold is enough, and 10.0 counts as equal to 10. The bypass is emptied first,
  // so that only the holding can decide.
  activation.holding = '10.0';
  const another = await signInPhone(standin.origin);
  expect(await another.ask('GET /social/activation')).toMatchObject({
    activation: { activated: true, eligible: true },
  });
});

test('an application to be friends waits in the counts until it is decided', async () => {
  const { applications, friend, people } = standin.messaging;
  const phone = await signInPhone(standin.origin);
  applications.apply(friend.person, people.get(phone.userId), 'We met');
  const counts = () => phone.ask('GET /unread-summary');
  // Connections add friend requests and new followers, here 1 + 0.
  expect(await counts()).toMatchObject({ friendRequests: 1, connections: 1 });
  const targetUserId = friend.person.userId;
  await phone.ask('POST /friend-applications/decision', { targetUserId, action: 'accept' });
  expect(await counts()).toMatchObject({ friendRequests: 0 });
});

test('an app that became too old is told so', async () => {
  const phone = await signInPhone(standin.origin);
  standin.messaging.versions.newestRefused = '2.6.0';
  expect(await phone.ask('GET /bootstrap')).toMatchObject({ status: 426 });
});

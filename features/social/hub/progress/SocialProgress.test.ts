import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { SocialProgress } from './SocialProgress';

// Jest lifts this call above the imports, so the modules under test already see the replaced
// switch; the others keep their real values.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
let progress: SocialProgress;

beforeAll(async () => {
  world = await startEngineWorld();
  // Seven invitations are enough for the frame at 5 but not for the one at 50.
  world.messaging.campaign.credit(world.person, 7);
});
afterAll(() => world.end());
beforeEach(async () => {
  world.faults.clear();
  progress = new SocialProgress(() => true);
  await progress.load();
});

/**
 * Fails loudly if the setup load brought no status, instead of passing undefined to `chooseFrame`.
 */
const frame = (name: 'newcomerFrame' | 'avatarFrame5' | 'avatarFrame50') => {
  const { status } = progress.getState();
  if (!status) throw new Error('Nothing was loaded');
  return status[name];
};
const worn = () => progress.getState().status?.selectedAvatarFrame;

test('a load that began before a frame was put on doesn’t bring back the old one', async () => {
  await progress.chooseFrame(frame('newcomerFrame'));
  // Its status is answered first, and shown only with the leaderboard.
  world.faults.add({ path: '*/leaderboard', delay: 300, times: 1 });
  // Not awaited, so that the second choice falls in the middle of this load.
  const load = progress.load(true);
  // Once the leaderboard request is out, the load already holds a status that names the newcomer
  // frame.
  await world.until(() => world.requests.at(-1)?.path.endsWith('/leaderboard') === true);
  await progress.chooseFrame(frame('avatarFrame5'));
  expect(worn()).toBe('invite-5');
  await load;
  // Asked again after the load has ended, when its older status could have overwritten the choice.
  expect(worn()).toBe('invite-5');
  expect(progress.getState()).toMatchObject({ refreshing: false, choosing: undefined });
});

test('a frame that couldn’t be put on leaves the old one, and another may be chosen', async () => {
  await progress.chooseFrame(frame('avatarFrame5'));
  // The fault strikes once, so the later choices reach a working service.
  world.faults.add({ path: '*/avatar-frame', status: 500, times: 1 });
  await progress.chooseFrame(frame('newcomerFrame'));
  expect(worn()).toBe('invite-5');
  expect(progress.getState()).toMatchObject({ failure: { fallback: 'social.sendFailed' } });
  await progress.chooseFrame(frame('avatarFrame50'));
  // Trying the frame at 50 doesn't clear the failure; the successful choice after it does.
  expect(progress.getState().failure).toBeDefined();
  await progress.chooseFrame(frame('newcomerFrame'));
  expect(worn()).toBe('newcomer-10d');
  expect(progress.getState().failure).toBeUndefined();
});

test('what was loaded stays when a later load fails', async () => {
  // Only the leaderboard fails, yet the state must keep both the status and the leaderboard from
  // the setup load.
  world.faults.add({ path: '*/leaderboard', status: 500, times: 1 });
  await progress.load(true);
  expect(progress.getState()).toMatchObject({
    status: { validInviteCount: 7 },
    leaderboard: [{ rank: 1 }],
    failure: { fallback: 'social.unableToLoad' },
    refreshing: false,
  });
});

import '@/tools/standin/startStandinForApp';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { SocialHub } from './SocialHub';
import { summarizeFrames } from './summarizeFrames';

test('the hub keeps what it has when a pull fails, and sums up the earned frames', async () => {
  initI18n();
  const world = await startEngineWorld();
  const { campaign, relationships, people } = world.messaging;
  relationships.follow(world.person, people.add('Ana'));
  campaign.credit(world.person, 5);
  // Always current, so none of the hub's session guards drops an answer.
  const hub = new SocialHub(() => true);
  await hub.load();
  world.faults.add({ path: '*/social/followers', status: 500, times: 1 });
  await hub.load(true);
  const { status, failure, ...rest } = hub.getState();
  expect(rest).toMatchObject({ counts: { following: 2 }, loading: false, refreshing: false });
  expect(failure).toBeInstanceOf(Error);
  // Five credited invitations have earned one frame, and the next one needs 50.
  expect(status && summarizeFrames(status, t)).toBe(
    `5 · ${t('social.frameUnlocked')} · ${t('social.frameLocked', { count: 50 })}`,
  );
  await world.end();
});

import '@/tools/standin/startStandinForApp';
import { fileContents } from '@/platform/files/files.node';
import { setPicker } from '@/platform/media/media.node';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { initI18n } from '@/ui/i18n/i18n';
import { createSocialComposer } from './socialComposer';

jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
beforeAll(async () => {
  initI18n();
  world = await startEngineWorld();
});
afterAll(() => world.end());

function open() {
  const errors: string[] = [];
  const composer = createSocialComposer({
    isCurrent: () => true,
    onPublished: () => undefined,
    onError: (text) => errors.push(text),
  });
  return { ...composer, errors };
}

/** The user chooses files of these sizes. */
function choose(...sizes: readonly number[]): void {
  const picked = sizes.map((size, index) => {
    const uri = `file:///picked-${index}.jpg`;
    fileContents.set(uri, Buffer.alloc(size, 'x'));
    return { uri, mimeType: 'image/jpeg' };
  });
  // This picker pays no heed to the limit it is given, so the composer has to cut the list itself.
  setPicker(async () => picked);
}

test('up to nine files go out in the order in which they were picked', async () => {
  const { pickMedia, publish, getSnapshot } = open();
  choose(1, 2, 3, 4, 5, 6, 7);
  await pickMedia();
  // Seven files and seven more make 14, of which the first nine stay.
  await pickMedia();
  const urls = getSnapshot().media.map(({ url }) => url);
  expect(urls).toHaveLength(9);
  await publish();
  expect(world.messaging.feed.posts[0]).toMatchObject({ content: '', mediaUrls: urls });
  expect(getSnapshot().media).toEqual([]);
});

test('a file that is too large, or fails, leaves the text and none of its pick', async () => {
  const { write, pickMedia, getSnapshot, errors } = open();
  write('A text');
  // The second file is one byte over the limit, so the small one beside it isn't uploaded either.
  choose(1, 26_214_401);
  await pickMedia();
  choose(1, 2, 3);
  // One of the three uploads fails, and the two others are not kept.
  world.faults.add({ path: '*/social/media', status: 500, times: 1 });
  await pickMedia();
  expect(getSnapshot()).toMatchObject({ text: 'A text', media: [], busy: false });
  expect(errors).toHaveLength(2);
});

/*
 * Tests follows whose outcome is in doubt, the limits on pages of people, and the activation
 * status. The requests run against a test backend whose answers each test sets by path. A later
 * answer for the same path is expected to take the place of the earlier one.
 */
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { followImSocialUser, listImSocialFollowingPage } from './relationships';
import { getImSocialActivationStatus } from './socialStatus';

const backend = startBackend();
beforeAll(ensureWalletCoreSessionScope);
const SOCIAL = '/wallet-app/v2/im/social';
const answerFollow = (answer: () => Response) => backend.on(`${SOCIAL}/follow`, answer);
const answerRelationship = (following: boolean) =>
  backend.on(`${SOCIAL}/relationship?socialUid=s1`, () => success({ socialUid: 's1', following }));

test('a follow whose answer says little is looked up', async () => {
  // The follow itself fails in both halves of the test. When the lookup says that the user
  // follows, the call succeeds; when it does not, the error of the follow comes through. The
  // spaces around the id check that it is trimmed before it is compared.
  answerFollow(() => refusal(500, 'Broken', 500));
  answerRelationship(true);
  expect(await followImSocialUser(' s1 ')).toEqual({ socialUid: 's1', following: true });
  answerRelationship(false);
  await expect(followImSocialUser('s1')).rejects.toThrow('Broken');
});

test('a follow that its caller gave up is not looked up', async () => {
  // Drops the paths of earlier requests, so that the count at the end covers this follow alone.
  // One path means that no lookup came after the abort.
  backend.takePaths();
  const controller = new AbortController();
  answerFollow(() => {
    controller.abort();
    // A body that never ends keeps the request open, so only the abort can finish it.
    return new Response(new ReadableStream());
  });
  const scope = { requireCurrent: () => undefined, signal: controller.signal };
  await expect(followImSocialUser('s1', scope)).rejects.toMatchObject({ name: 'AbortError' });
  expect(backend.takePaths()).toHaveLength(1);
});

test('a page of people is bounded on both ends', async () => {
  // Two people in answer to a limit of one: the page is refused, not cut short. The limit of 101
  // below exceeds the maximum of 100.
  backend.on(`${SOCIAL}/following?limit=1&offset=0`, () => success({ users: [{}, {}] }));
  const flooded = listImSocialFollowingPage(1);
  await expect(flooded).rejects.toThrow('Bounded social contact query is unavailable');
  const endless = listImSocialFollowingPage(101);
  await expect(endless).rejects.toThrow('Social contact query exceeds request budget');
});

test('an older service tells the activation within the status', async () => {
  backend.on(`${SOCIAL}/activation`, () => new Response('Not found', { status: 404 }));
  backend.on(`${SOCIAL}/status`, () => success({ activation: { activated: true } }));
  expect(await getImSocialActivationStatus()).toEqual({ activated: true });
  // Only the missing route leads to the status; a failure of the activation itself has to reach
  // the caller.
  backend.on(`${SOCIAL}/activation`, () => refusal(500, 'Broken', 500));
  await expect(getImSocialActivationStatus()).rejects.toThrow('Broken');
});

/*
 * Runs the article editor's hook against a simulated messaging world and checks that its saved
 * mark goes away when a later save fails. The article is first saved with success, then changed
 * behind the hook's back, so that the next save meets a real conflict from the request layer and
 * not an invented error.
 */
import '@/tools/standin/startStandinForApp';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { getCommunityArticle } from '@/im/requests/topics/communityArticles';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { createNativeImWriter } from '@/im/session/nativeImWriter';
import { messagingPayload } from '@/im/session/testing/signIn';
import { startEngineWorld } from '@/tools/standin/messaging/testing/startEngineWorld';
import { useArticleEditor } from './useArticleEditor';

// The hook is rendered without a navigator, so focus is fixed to true. Jest lifts these mocks
// above the imports, which is why they take effect although they stand below them.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
// The guard's dialog plays no part here; the hook reads nothing but dialog from it.
jest.mock('../../groups/useCommunityDraftGuard', () => ({
  useCommunityDraftGuard: () => ({ dialog: null }),
}));
// Replaces one switch and keeps the real values of the rest.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

let world: Awaited<ReturnType<typeof startEngineWorld>>;
// The world has to be up first, because the identity for requests is taken from its person.
beforeAll(async () => {
  world = await startEngineWorld();
  setImRequestIdentity(world.person.socialUid, getWalletCoreSessionScope());
});
afterAll(() => world.end());

test('an article counts as saved only until the next try to save it fails', async () => {
  const { communities } = world.messaging;
  const community = communities.found(world.createGroup());
  const channel = communities.addChannel(community, world.person, 'articles');
  const text = { title: 'Hut', body: 'May', status: 'draft' } as const;
  const { id, revisions } = communities.addArticle(channel, world.person, text);
  // Read through the request layer, so that the hook starts from the same record, with its
  // revision, that the editor would get.
  const article = await getCommunityArticle(id, new AbortController().signal);

  const store = createNativeImStore(firstNativeImState());
  // Fills the store with a signed-in user before the hook is rendered, since the hook reads its
  // session from the context.
  createNativeImWriter(store).write({ payload: messagingPayload(world.userId) });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <NativeImContext value={store}>{children}</NativeImContext>
  );
  const { result } = renderHook(() => useArticleEditor(channel.topic.id, article), { wrapper });
  await act(() => result.current.save());
  expect(result.current.isSaved).toBe(true);

  // Adds a revision the hook knows nothing of. The revision it expects is now behind the stored
  // one, and the save below is refused.
  revisions.push({ ...text, body: 'Somebody else was faster' });
  await act(() => result.current.save('published'));
  await waitFor(() => expect(result.current.task.error).toBe('community.conflict'));
  // The mark was true after the first save, so false here shows that the failure itself cleared
  // it, with no edit in between.
  expect(result.current.isSaved).toBe(false);
});

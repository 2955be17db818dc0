/*
 * Checks that forwarding a post tells the user of its success. The hook runs against a store whose
 * sendText always succeeds and a directory that is idle and current, so the toast is the one
 * visible result.
 */
import { renderHook } from '@testing-library/react-native';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore, NativeImContext } from '@/im/session/nativeImStore';
import { initI18n } from '@/ui/i18n/i18n';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import type { FavoriteDirectory } from './FavoriteDirectory';
import { useNativeImFavoriteForwarding } from './useNativeImFavoriteForwarding';

test('whoever sends a favourite reads that it went out, and needn’t press again', async () => {
  initI18n();
  const store = createNativeImStore({ ...firstNativeImState(), sendText: async () => true });
  const directory = {
    isCurrent: () => true,
    getState: () => ({ busyId: null }),
    setBusy: jest.fn(),
    setError: jest.fn(),
  } as unknown as FavoriteDirectory;
  const { result } = renderHook(() => useNativeImFavoriteForwarding(directory), {
    wrapper: ({ children }) => <NativeImContext value={store}>{children}</NativeImContext>,
  });
  // With no mediaUrls the text is all there is to send, so no file is downloaded.
  const post = { id: 1, content: 'Hi', mediaUrls: [] };
  await result.current.sendPost(post, { userId: 'mei', nickname: 'Mei' });
  expect(getToasts()).toMatchObject([{ title: expect.stringContaining('Mei') }]);
  // Toasts are kept outside the rendered hook, so this one is taken away by hand.
  hideToast();
});

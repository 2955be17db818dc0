/*
 * Shows the favourites kept on the phone and connects each card with one LocalFavoritesList. The
 * list object holds the state, the screen subscribes to it, and presses go back to its methods; a
 * new state then draws the cards again. Loading starts from an effect tied to the scene's focus,
 * from a pull or from the retry in the notice. Deleting goes through a question first, and a
 * chosen picture is laid over the list.
 */
import '@/ui/i18n/messages/messagingFavorites';
import '@/ui/i18n/messages/messagingMedia';
import '@/ui/i18n/messages/messagingTray';
import { useSyncExternalStore } from 'react';
import { FlatList, RefreshControl } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImSceneFocus, useNativeImSceneFocusEffect } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ImInlineNotice } from '../../../messaging-kit/ImInlineNotice';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';
import { NativeImImagePreview } from '../../NativeImImagePreview';
import { useDeleteQuestion } from '../useDeleteQuestion';
import { LocalFavoriteCard } from './LocalFavoriteCard';
import { LocalFavoritesList } from './LocalFavoritesList';
import { NoFavorites } from './NoFavorites';

/** What the user has kept on this phone, to be looked at and deleted. */
export function NativeImLocalFavoritesScreen({ scope }: { scope: string }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { primaryBorder } = useBrandTokens();
  // Also decides whether the picture is drawn, so a preview still in the state doesn't appear over
  // another scene.
  const isFocused = useNativeImSceneFocus();
  // The scope is part of the name, so the check belongs to one library and not to the screen in
  // general.
  const isCurrent = useNativeImOperationScope(`local-favorites:${scope}`);
  // The list gets the same isCurrent that is passed beside it, so its late answers are judged by
  // the scope it was made for.
  const list = useScopedObject(isCurrent, () => new LocalFavoritesList(scope, isCurrent));
  // Both functions are handed over bare, so the hook calls them without the list as their
  // receiver.
  const { items, loading, refreshing, busyId, failure, preview } = useSyncExternalStore(
    list.subscribe,
    list.getState,
  );
  // Without a connection nobody knows whose library to open.
  const cause = useNativeImSelector(({ error }) => (scope ? null : error));
  // The dialog it returns must be drawn below, or the question behind the delete button would
  // never appear.
  const { askToDelete, confirmationDialog } = useDeleteQuestion();
  // The picture is closed before the entries are read again, so coming back starts at the list.
  // This load isn't marked as pulled and therefore sets loading.
  useNativeImSceneFocusEffect(() => {
    list.closePreview();
    void list.load();
  });
  // The loading notice takes the place of the list only while there are no entries; a reload with
  // three entries keeps them in view. With a failure the empty notice is left out, since an empty
  // list then doesn't mean that nothing was kept. A disabled card is one of all cards while any
  // entry is busy, but just the one whose id matches shows it.
  return (
    <>
      <Text
        className="px-[16px] pb-[6px] text-fg-secondary"
        style={{ fontSize: 12, lineHeight: 18 }}
      >
        {t('social.favoriteLocalHint')}
      </Text>
      {failure ? (
        <ImInlineNotice
          message={cause ? messagingErrorText(cause, failure) : t(failure)}
          onRetry={() => void list.load()}
        />
      ) : null}
      {loading && items.length === 0 ? (
        <ImScreenState loading message={t('social.favoriteLoading')} />
      ) : (
        <FlatList
          data={items}
          keyExtractor={({ id }) => String(id)}
          contentContainerStyle={{
            gap: 12,
            padding: 14,
            paddingBottom: getFloatingTabBarContentInset(bottom),
          }}
          refreshControl={
            <RefreshControl
              colors={[primaryBorder]}
              refreshing={refreshing}
              onRefresh={() => void list.load(true)}
            />
          }
          ListEmptyComponent={
            failure ? null : <NoFavorites message={t('social.favoriteMessageEmpty')} />
          }
          renderItem={({ item }) => (
            <LocalFavoriteCard
              item={item}
              disabled={busyId !== null}
              busy={busyId === item.id}
              onOpen={() => void list.open(item)}
              onDelete={() => askToDelete(() => void list.remove(item))}
              findFilm={list.findFilm}
            />
          )}
        />
      )}
      {preview && isFocused ? (
        <NativeImImagePreview uri={preview} onClose={list.closePreview} />
      ) : null}
      {confirmationDialog}
    </>
  );
}

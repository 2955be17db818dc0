/*
 * Shows the kept favourites in a sheet, from which they can be previewed, opened, sent or deleted.
 * The list, its paging and its loading error belong to the caller and come in as props; the state
 * here covers just the open picture and a failure to open a file. Rows report presses, which lead
 * to the caller's functions, to the preview or to a question before deleting.
 */
import '@/ui/i18n/messages/messagingChat';
import '@/ui/i18n/messages/messagingFavorites';
import '@/ui/i18n/messages/messagingMedia';
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { captureError } from '@/api/log/captureError';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Spinner } from '@/ui/toolkit/Spinner';
import { openLocalMedia } from '../../media/openLocalMedia';
import { NativeImImagePreview } from '../../NativeImImagePreview';
import type { ChatFavorite } from '../chat/types';
import { useDeleteQuestion } from '../useDeleteQuestion';
import { type FavoriteRights, FavoriteRow } from './FavoriteRow';
import { LibrarySheet } from './LibrarySheet';

interface NativeImFavoriteSheetProps extends FavoriteRights {
  open: boolean;
  loading: boolean;
  loadingMore: boolean;
  items: readonly ChatFavorite[];
  error: string | null;
  onClose: () => void;
  onLoadMore: () => void;
  onReload: () => void;
  onSend: (item: ChatFavorite) => void;
  onRemove: (item: ChatFavorite) => void;
}

/** What the user has kept, to be sent into the chat. */
export function NativeImFavoriteSheet(props: NativeImFavoriteSheetProps) {
  const t = useT();
  return (
    <LibrarySheet
      isOpen={props.open}
      title={t('social.messageFavorites')}
      hint={props.localOnly ? t('social.favoriteLocalHint') : undefined}
      onClose={props.onClose}
    >
      <Favorites {...props} />
    </LibrarySheet>
  );
}

function Favorites(props: NativeImFavoriteSheetProps) {
  // What is left over in rights goes to the rows by spreading. It also carries onClose and
  // onLoadMore, which a row doesn't use.
  const { open, loading, loadingMore, items, error, onReload, onSend, onRemove, ...rights } = props;
  const t = useT();
  // The key holds open, so opening and closing the sheet give different scopes. A file opened from
  // the sheet is tied to the scope it was started in.
  const isCurrent = useNativeImOperationScope(`favorite-preview:${open}`);
  const { askToDelete, confirmationDialog } = useDeleteQuestion();
  // The id is kept rather than the item, so the preview follows the list: if the favourite with
  // that id is removed, nothing is found and the picture goes away.
  const [previewId, setPreviewId] = useState<ChatFavorite['id']>();
  const [openError, setOpenError] = useState<string | null>(null);
  // The caller's error goes first. The text for an empty list looks at error alone, so that a
  // failed loading doesn't read as having no favourites.
  const shownError = error ?? openError;
  const [preview] = items.find(({ id }) => id === previewId)?.mediaUrls ?? [];

  const openFile = async ({ attachment }: ChatFavorite) => {
    // Favourites without a stored attachment have nothing that can be opened here.
    if (!attachment) return;
    setOpenError(null);
    try {
      // An empty type falls back to the general one for binary data.
      const type = attachment.mimeType || 'application/octet-stream';
      await openLocalMedia(attachment.uri, type, isCurrent);
    } catch (failure) {
      captureError(failure, { operation: 'native_im_favorite_preview' });
      // The failure is logged in any case, but shown only if the scope still holds, so a late one
      // doesn't turn up in a sheet that was closed meanwhile.
      if (isCurrent()) setOpenError(t('social.favoriteUnavailable'));
    }
  };
  const reload = () => {
    // Clears the local error too, as onReload knows nothing of it and the message would stay after
    // a good reload.
    setOpenError(null);
    onReload();
  };
  // The spinner takes the place of the list during loading, while loadingMore and busy put one
  // below the rows. The picture and the delete question are drawn only while the sheet is open.
  return (
    <View className="flex-1 px-[16px]">
      {shownError ? <FavoriteError message={shownError} onRetry={reload} /> : null}
      {loading ? (
        <Spinner size="small" style={{ padding: 24 }} />
      ) : (
        <FlatList
          data={items}
          keyExtractor={({ id }) => String(id)}
          contentContainerStyle={{ gap: 10, paddingBottom: 10 }}
          onEndReachedThreshold={0.3}
          onEndReached={props.onLoadMore}
          ListEmptyComponent={
            error ? null : (
              <Text className="py-[24px] text-center text-fg-secondary">
                {t('social.favoriteMessageEmpty')}
              </Text>
            )
          }
          ListFooterComponent={loadingMore || props.busy ? <Spinner size="small" /> : null}
          renderItem={({ item }) => (
            <FavoriteRow
              {...rights}
              item={item}
              onPreview={() => {
                // An earlier failure to open a file has nothing to do with the picture chosen now.
                setOpenError(null);
                setPreviewId(item.id);
              }}
              onOpenFile={() => void openFile(item)}
              onSend={() => onSend(item)}
              onDelete={() => askToDelete(() => onRemove(item))}
            />
          )}
        />
      )}
      {open && preview ? (
        <NativeImImagePreview uri={preview} onClose={() => setPreviewId(undefined)} />
      ) : null}
      {open ? confirmationDialog : null}
    </View>
  );
}

/**
 * Shows an error beside a button for trying again. The alert role lets screen readers announce the
 * message, and the button calls the same reload whether loading or opening had failed.
 */
function FavoriteError({ message, onRetry }: { message: string; onRetry: () => void }) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  return (
    <View className="flex-row items-center gap-[8px] pb-[8px]">
      <Text role="alert" size="sm" className="min-w-0 flex-1" style={{ color: errorAccent }}>
        {message}
      </Text>
      <AppButton
        variant="ghost"
        size="sm"
        className="w-auto"
        text={t('common.retry')}
        onPress={onRetry}
      />
    </View>
  );
}

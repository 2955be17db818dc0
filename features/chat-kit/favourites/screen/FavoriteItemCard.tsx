/*
 * Draws one kept item with its text, its media, a row of folder chips and the rows for sending it
 * to a friend. It holds no state of its own: moves, deletes and sends go out through callbacks,
 * and the active chip changes once the owner passes an item with another folderId.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import type { ComponentProps } from 'react';
import { ScrollView, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { ImSocialFavoriteItem, ImSocialFolder } from '../server/favoriteRecords';
import { ToolButton } from '../ToolButton';
import { FavoriteCard } from './FavoriteCard';
import { FavoriteMedia } from './FavoriteMedia';
import { NativeImSocialFolderChip } from './NativeImSocialFolderChip';
import { NativeImSocialFriendSendRows } from './NativeImSocialFriendSendRows';

/**
 * Takes over the props of the send rows, so whatever they require must be given to this card too.
 */
interface FavoriteItemCardProps extends ComponentProps<typeof NativeImSocialFriendSendRows> {
  item: ImSocialFavoriteItem;
  folders: readonly ImSocialFolder[];
  /**
   * Called without an id by the 'unfiled' chip, which takes the item out of its folder.
   */
  onMove: (folderId?: number) => void;
  onDelete: () => void;
}

/** A favourite, with the folders to which it can go. */
export function FavoriteItemCard(props: FavoriteItemCardProps) {
  // What remains in sending is handed to the send rows; its disabled flag also switches off the
  // delete button.
  const { item, folders, onMove, onDelete, ...sending } = props;
  const t = useT();
  return (
    <FavoriteCard>
      <View className="flex-row items-start gap-[8px]">
        <Text className="min-w-0 flex-1 py-[10px]" style={{ fontSize: 14 }}>
          {item.content || t('social.mediaFavorite')}
        </Text>
        <ToolButton
          icon={Trash2}
          label={t('social.delete')}
          disabled={sending.disabled}
          onPress={onDelete}
        />
      </View>
      <FavoriteMedia urls={item.mediaUrls} />
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{ gap: 8 }}
      >
        <NativeImSocialFolderChip
          label={t('social.unfiled')}
          active={item.folderId === 0}
          onPress={() => onMove()}
        />
        {folders.map(({ id, name }) => (
          <NativeImSocialFolderChip
            key={id}
            label={name}
            active={item.folderId === id}
            onPress={() => onMove(id)}
          />
        ))}
      </ScrollView>
      <NativeImSocialFriendSendRows {...sending} />
    </FavoriteCard>
  );
}

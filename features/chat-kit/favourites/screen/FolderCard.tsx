/*
 * Draws the field for a new folder's name above a row of chips that choose the filter. Both the
 * draft and the filter belong to the owner, so typing and pressing only call back, and the card
 * changes when new props arrive. The counts on the chips come from the same filterItems function
 * that picks the items for the page, so the two agree.
 */
import FolderPlus from 'lucide-react-native/icons/folder-plus';
import { ScrollView, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Input, InputField } from '@/ui/toolkit/Input';
import type { ImSocialFavoriteItem, ImSocialFolder } from '../server/favoriteRecords';
import { ToolButton } from '../ToolButton';
import { FavoriteCard } from './FavoriteCard';
import { type FolderFilter, filterItems } from './FavoriteDirectory';
import { NativeImSocialFolderChip } from './NativeImSocialFolderChip';

interface FolderCardProps {
  folders: readonly ImSocialFolder[];
  /**
   * The whole loaded list, not the filtered one: with five items of which two lie in folder 7, its
   * chip shows 2 whichever filter is active.
   */
  items: readonly ImSocialFavoriteItem[];
  filter: FolderFilter;
  draft: string;
  onFilter: (filter: FolderFilter) => void;
  /**
   * Gets the text on each change; the field shows only what comes back as draft.
   */
  onDraft: (draft: string) => void;
  onCreate: () => void;
  /**
   * Called by a long press on a folder's chip; the two fixed chips have no such action.
   */
  onDelete: (folder: ImSocialFolder) => void;
}

/** Chooses a folder, and makes new ones. */
export function FolderCard(props: FolderCardProps) {
  const { folders, items, filter, draft, onFilter } = props;
  const t = useT();
  return (
    <FavoriteCard>
      <View className="flex-row items-center gap-[8px]">
        <Input className="min-w-0 flex-1">
          <InputField
            accessibilityLabel={t('social.folderName')}
            placeholder={t('social.folderName')}
            maxLength={64}
            value={draft}
            onChangeText={props.onDraft}
          />
        </Input>
        <ToolButton icon={FolderPlus} label={t('social.folderCreate')} onPress={props.onCreate} />
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={{ gap: 8 }}
      >
        <NativeImSocialFolderChip
          label={t('social.allFolders')}
          active={filter === 'all'}
          onPress={() => onFilter('all')}
        />
        <NativeImSocialFolderChip
          label={t('social.unfiled')}
          active={filter === 'unfiled'}
          onPress={() => onFilter('unfiled')}
        />
        {folders.map((folder) => (
          <NativeImSocialFolderChip
            key={folder.id}
            label={`${folder.name} ${filterItems(items, folder.id).length}`}
            active={filter === folder.id}
            onPress={() => onFilter(folder.id)}
            onLongPress={() => props.onDelete(folder)}
          />
        ))}
      </ScrollView>
    </FavoriteCard>
  );
}

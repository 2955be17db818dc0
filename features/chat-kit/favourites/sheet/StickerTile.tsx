/*
 * Draws one sticker as a picture that sends it, above a button to preview it and one to delete it.
 * It keeps no state: presses go straight to the callbacks, and asking before a deletion is left to
 * the caller.
 */
import Eye from 'lucide-react-native/icons/eye';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Pressable } from '@/ui/toolkit/Pressable';
import { FavoritePicture } from '../FavoritePicture';
import type { NativeImLocalLibraryItem } from '../library/libraryRecord';
import { ToolButton } from '../ToolButton';

interface StickerTileProps {
  width: number;
  item: NativeImLocalLibraryItem;
  busy: boolean;
  /**
   * Holds back the sending alone; the buttons to preview and to delete don't look at it.
   */
  canSend: boolean;
  onSend: () => void;
  onPreview: () => void;
  onDelete: () => void;
}

export function StickerTile(props: StickerTileProps) {
  // `onPreview` has two ways in: a long press on the picture, which is disabled along with
  // sending, and the eye button, which stays on.
  const { item, width, busy, canSend, onPreview } = props;
  const t = useT();
  return (
    <View className="shrink rounded-[12px] bg-brand-action-surface" style={{ width }}>
      <Pressable
        accessibilityLabel={`${t('social.send')}: ${item.content}`}
        disabled={busy || !canSend}
        className="aspect-square min-h-[80px] w-full p-[6px] active:opacity-70"
        onPress={props.onSend}
        onLongPress={onPreview}
      >
        <FavoritePicture uri={item.attachment?.uri ?? ''} style={{ flex: 1 }} />
      </Pressable>
      <View className="flex-row justify-around">
        <ToolButton icon={Eye} label={t('social.messageImageOpen')} onPress={onPreview} />
        <ToolButton
          icon={Trash2}
          label={t('social.delete')}
          disabled={busy}
          onPress={props.onDelete}
        />
      </View>
    </View>
  );
}

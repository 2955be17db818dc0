/*
 * Draws one entry of the library on the phone: its text, a delete button and, if it has an
 * attachment, a view that fits the kind of file. Pictures and other files call onOpen when
 * pressed, while a video is handed to the player, which asks findFilm for its source. Waiting and
 * blocking are decided by the owner and come in as props.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { NativeImVideo } from '../../NativeImVideo';
import { FavoritePicture } from '../FavoritePicture';
import type { NativeImLocalLibraryItem } from '../library/libraryRecord';
import { ToolButton } from '../ToolButton';
import { FavoriteCard } from './FavoriteCard';
import type { LocalFavoritesList } from './LocalFavoritesList';

interface LocalFavoriteCardProps {
  item: NativeImLocalLibraryItem;
  /** Something is being opened or deleted. */
  disabled: boolean;
  /**
   * True for the card whose own entry is being worked on, while disabled blocks the buttons of all
   * cards; one card shows the spinner and the rest just wait.
   */
  busy: boolean;
  onOpen: () => void;
  onDelete: () => void;
  /**
   * Typed from the list class, so a change of its signature shows up here at compile time.
   */
  findFilm: LocalFavoritesList['findFilm'];
}

export function LocalFavoriteCard(props: LocalFavoriteCardProps) {
  const { item, disabled, busy, onDelete } = props;
  const t = useT();
  return (
    <FavoriteCard>
      <View className="flex-row items-start gap-[8px]">
        <Text selectable className="min-w-0 flex-1 py-[10px]">
          {item.content || item.attachment?.name || t('social.mediaFavorite')}
        </Text>
        <ToolButton
          icon={Trash2}
          label={t('social.delete')}
          disabled={disabled}
          onPress={onDelete}
        />
      </View>
      <KeptFile {...props} />
      {busy ? <Spinner size="small" /> : null}
    </FavoriteCard>
  );
}

/**
 * Pictures and videos share one box, so both take the same room in the list.
 */
const BOX = { width: '100%', height: 190, borderRadius: 12 } as const;

function KeptFile({ item, disabled, onOpen, findFilm }: LocalFavoriteCardProps) {
  const t = useT();
  const { attachment, content } = item;
  // A kept text has no attachment, and the card ends after its text.
  if (!attachment) return null;
  const { kind, uri, name } = attachment;
  if (kind === 'image') {
    return (
      <Pressable
        accessibilityLabel={t('social.messageImageOpen')}
        disabled={disabled}
        className="active:opacity-70"
        onPress={onOpen}
      >
        <FavoritePicture uri={uri} style={BOX} />
      </Pressable>
    );
  }
  // The video's box isn't pressable and doesn't use onOpen or disabled.
  if (kind === 'video') {
    return (
      <View style={[BOX, { overflow: 'hidden' }]}>
        <NativeImVideo uri={uri} name={name} resolveSources={() => findFilm(item)} />
      </View>
    );
  }
  // Every other kind becomes a button with a name: the file's own, else the text of the entry,
  // else a general word.
  return (
    <AppButton
      variant="ghost"
      intent="neutral"
      text={name || content || t('social.attachmentFile')}
      leadingIcon={<Icon as={FileText} size={18} className="text-fg-secondary" />}
      disabled={disabled}
      onPress={onOpen}
    />
  );
}

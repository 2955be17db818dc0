/*
 * Draws one favourite with its preview, text, send button and delete button. The rights decide
 * which of these react, and the row itself changes nothing: presses go back to the caller. The
 * details of the first media address drive the preview, the fallback name and the leave to send.
 */
import Trash2 from 'lucide-react-native/icons/trash-2';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { nativeImFavoriteAttachmentDetails } from '../attachmentDetails';
import type { ChatFavorite } from '../chat/types';
import { ToolButton } from '../ToolButton';
import { FavoritePreviewButton } from './FavoritePreviewButton';

/** What may be done with favourites now. */
export interface FavoriteRights {
  readonly busy: boolean;
  /** Files can be opened: they lie on this phone. */
  readonly localOnly: boolean;
  readonly canSend: boolean;
  readonly canSendAttachment: boolean;
  readonly canSendManagedAttachment: boolean;
}

interface FavoriteRowProps extends FavoriteRights {
  item: ChatFavorite;
  onPreview: () => void;
  onOpenFile: () => void;
  onSend: () => void;
  onDelete: () => void;
}

export function FavoriteRow(props: FavoriteRowProps) {
  const { item, busy, localOnly } = props;
  const t = useT();
  const { content, attachment, mediaUrls } = item;
  // Undefined for a favourite without media; then no preview is drawn.
  const [uri] = mediaUrls;
  const described = uri
    ? nativeImFavoriteAttachmentDetails(uri, content, t('social.mediaFavorite'))
    : undefined;
  // A stored attachment goes before what can be read from the address. For plain text both are
  // undefined, and the file rights then play no part in sending.
  const details = attachment ?? described;
  // Pictures need canSendAttachment alone, other kinds need canSendManagedAttachment as well. With
  // the first true and the second false, a picture can be sent but a video can't.
  const maySendFile =
    props.canSendAttachment && (details?.kind === 'image' || props.canSendManagedAttachment);
  // Left undefined for favourites that aren't on the phone, which disables the preview button of a
  // file. Pictures don't depend on it.
  const onOpenFile = localOnly ? props.onOpenFile : undefined;
  return (
    <View className="min-h-[76px] flex-row items-center gap-[10px] rounded-[12px] bg-brand-action-surface py-[8px] pr-[4px] pl-[10px]">
      {uri && details ? (
        <FavoritePreviewButton
          kind={details.kind}
          uri={uri}
          onPress={details.kind === 'image' ? props.onPreview : onOpenFile}
        />
      ) : null}
      <Text numberOfLines={3} className="min-w-0 flex-1">
        {content || details?.name || t('social.mediaFavorite')}
      </Text>
      <AppButton
        variant="ghost"
        size="sm"
        className="-mx-[8px] w-auto"
        text={t('social.send')}
        disabled={busy || !props.canSend || (details !== undefined && !maySendFile)}
        onPress={props.onSend}
      />
      <ToolButton
        icon={Trash2}
        label={t('social.delete')}
        disabled={busy}
        onPress={props.onDelete}
      />
    </View>
  );
}

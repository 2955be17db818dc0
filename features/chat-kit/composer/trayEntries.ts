/*
 * Works out which actions the composer's tray offers and which of them can be pressed now. A
 * missing handler removes an entry, whereas a missing right leaves it in place but disabled. The
 * result is plain data in display order, and `TrayTile` draws one entry of it.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Film from 'lucide-react-native/icons/film';
import Gift from 'lucide-react-native/icons/gift';
import ImageIcon from 'lucide-react-native/icons/image';
import Images from 'lucide-react-native/icons/images';
import Phone from 'lucide-react-native/icons/phone';
import Star from 'lucide-react-native/icons/star';
import Sticker from 'lucide-react-native/icons/sticker';
import Video from 'lucide-react-native/icons/video';
import Wallet from 'lucide-react-native/icons/wallet';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { IconGlyph } from '@/ui/toolkit/Icon';

/** What may be sent now. An entry whose handler is left out isn't offered at all. */
export interface TrayRights {
  readonly canCompose: boolean;
  /**
   * Governs the original image and the stickers as well as the ordinary image.
   */
  readonly canSendImage: boolean;
  /** Films and documents. */
  readonly canSendManagedAttachment: boolean;
  readonly onImage: () => void;
  readonly onOriginalImage?: () => void;
  readonly onVideo: () => void;
  readonly onFile: () => void;
  readonly onFavorite?: () => void;
  readonly onSticker?: () => void;
  /**
   * One handler serves both call entries, so they appear or vanish together.
   */
  readonly onCall?: (media: 'audio' | 'video') => void;
  /** On top of `canCompose`. */
  readonly canSendRedPacket?: boolean;
  readonly onRedPacket?: () => void;
  readonly onRedPacketWallet?: () => void;
}

export interface TrayEntry {
  readonly label: MessageKey;
  readonly icon: IconGlyph;
  readonly isEnabled: boolean;
  readonly onPress: () => void;
}

/** The tray's two groups: what is picked from the phone, and everything else. */
export function listTrayEntries(rights: TrayRights): readonly (readonly TrayEntry[])[] {
  const { canCompose, canSendImage, canSendManagedAttachment, onCall } = rights;
  // A caller that leaves this out restricts nothing; only an explicit false disables the entry
  // while `canCompose` holds.
  const { canSendRedPacket = true } = rights;
  // Gives a list of one or none, so that spreading it below adds the entry or leaves no gap.
  const entry = (
    label: MessageKey,
    icon: IconGlyph,
    isEnabled: boolean,
    onPress: (() => void) | undefined,
  ): readonly TrayEntry[] => (onPress ? [{ label, icon, isEnabled, onPress }] : []);
  // Stays undefined without `onCall`, which makes `entry` drop the call. Wrapping it
  // unconditionally would offer calls that do nothing.
  const call = (media: 'audio' | 'video') => onCall && (() => onCall(media));
  // The first group has at least three entries, as their handlers are required. The second is
  // empty when no optional handler is given.
  return [
    [
      ...entry('social.attachmentSendImage', ImageIcon, canSendImage, rights.onImage),
      ...entry('social.attachmentSendOriginalImage', Images, canSendImage, rights.onOriginalImage),
      ...entry('social.attachmentSendVideo', Film, canSendManagedAttachment, rights.onVideo),
      ...entry('social.attachmentSendFile', FileText, canSendManagedAttachment, rights.onFile),
    ],
    [
      ...entry('social.privateAudioCall', Phone, true, call('audio')),
      ...entry('social.privateVideoCall', Video, true, call('video')),
      ...entry('social.redPacketSend', Gift, canCompose && canSendRedPacket, rights.onRedPacket),
      ...entry('social.favoriteAction', Star, canCompose, rights.onFavorite),
      ...entry('social.stickers', Sticker, canSendImage, rights.onSticker),
      ...entry('social.redPacketWallet', Wallet, true, rights.onRedPacketWallet),
    ],
  ];
}

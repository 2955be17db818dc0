import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { ImRecord } from '@/im/requests/answers';
import type { ImMessageReaction } from '../actions/reactionSummaries';
import type { TranslationState } from '../translation/types';
import type { GroupRoleBadge } from '../useNativeImGroupChatInfo';

export interface RowTranslation {
  readonly state: TranslationState;
  readonly onRetry: () => void;
  readonly onSettings: () => void;
}

/** A handler that is left out switches its control off. */
export interface ImMessageRowProps {
  item: NativeImMessage;
  currentUserId: string;
  /** Whoever the message counts as being from. */
  profile?: ImRecord;
  senderName: string;
  groupRole?: GroupRoleBadge;
  /** The `catalogTitles` of a member's record. */
  groupTitles?: unknown;
  /** Of who bought, when the message tells of a purchase. */
  purchaseBuyerProfile?: ImRecord;
  reactions: readonly ImMessageReaction[];
  formatExactTime: (time: number) => string;
  linksEnabled: boolean;
  attachmentsEnabled: boolean;
  translation?: RowTranslation;
  onReact?: (id: string) => void;
  onLongPress: () => void;
  onOpenLink: (url: string) => void;
  onGovernanceDetails?: () => void;
  onOpenContact: (uid: string) => void;
  onOpenLiveRoom: (roomId: string) => void;
  onOpenProfile?: () => void;
  onMention?: () => void;
  onOpenRedPacket?: (packetId: string) => void;
}

import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import type { TranslationState } from '../../chat-kit/useTextTranslation';

/** Stay the same functions, so that a row is only drawn anew when something in it has changed. */
export interface MessageRowActions {
  readonly openActions: (message: CommunityMessage) => void;
  readonly openProfile: (message: CommunityMessage) => void;
  readonly retryTranslation: (messageId: string) => void;
  readonly openTranslationSettings: (messageId: string) => void;
}

export interface MessageRowProps {
  readonly message: CommunityMessage;
  readonly isOwn: boolean;
  readonly senderName: string;
  readonly senderPortraitUri?: string;
  /** The `catalogTitles` of the sender's record. */
  readonly groupTitles?: unknown;
  /** What the message answers. */
  readonly quote: string | undefined;
  /** Above the message; empty for none. */
  readonly dateLabel: string;
  readonly translation: TranslationState | undefined;
  readonly hasProfiles: boolean;
  readonly disabled: boolean;
  readonly actions: MessageRowActions;
}

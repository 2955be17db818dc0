import type { NativeImMessage } from '@/im/model/nativeImMessage';

/** All that a row of a chat can start. The chat keeps one record of it, so that no row is drawn anew. */
export interface NativeImChatMessageActions {
  readonly longPress: (message: NativeImMessage) => void;
  readonly react: (message: NativeImMessage, id: string) => void;
  readonly openLink: (url: string) => void;
  /** Left out where red packets can't be opened. */
  readonly openRedPacket?: (packetId: string) => void;
  readonly mentionUser: (userId: string, name: string) => void;
  readonly retryTranslation: (messageId: string) => void;
  readonly openTranslationSettings: (messageId: string) => void;
}

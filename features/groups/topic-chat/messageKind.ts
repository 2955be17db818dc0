/*
 * Decides from a message's object name and content how it is drawn, and which text of it may be
 * translated. Both functions test for removal, so a removed message neither keeps its former kind
 * nor gives a text.
 */
import { lookUp } from '@/api/lookUp';
import {
  NATIVE_IM_RED_PACKET_IDENTIFIER,
  parseRedPacketCard,
} from '@/im/model/cards/redPacketCard';
import {
  type CommunityMessage,
  isRemovedCommunityMessage,
} from '@/im/model/topics/communityMessages';

export type CommunityMessageKind = 'removed' | 'redPacket' | 'image' | 'video' | 'file' | 'text';

const MEDIA: Readonly<Record<string, CommunityMessageKind>> = {
  'RC:ImgMsg': 'image',
  'RC:SightMsg': 'video',
  'RC:FileMsg': 'file',
};

export function communityMessageKind(message: CommunityMessage): CommunityMessageKind {
  const { objectName, content } = message;
  if (isRemovedCommunityMessage(message)) return 'removed';
  // A packet needs both the identifier and a card that parses as version 2. Failing either, the
  // message goes on to the media table, and to 'text' if its name isn't there.
  const isPacket =
    objectName === NATIVE_IM_RED_PACKET_IDENTIFIER && parseRedPacketCard(content)?.version === 2;
  return isPacket ? 'redPacket' : (lookUp(MEDIA, String(objectName)) ?? 'text');
}

/** The text that can be translated: an answer's can't. */
export function translatableText({ objectName, content, ...message }: CommunityMessage): string {
  const text = content.content;
  const isPlain = objectName === 'RC:TxtMsg' && !isRemovedCommunityMessage(message);
  return isPlain && typeof text === 'string' ? text.trim() : '';
}

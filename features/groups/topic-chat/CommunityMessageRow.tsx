/*
 * Draws a message as a bubble or a card, and is drawn again from above only when one of its props
 * differs by shallow comparison.
 */
import { memo } from 'react';
import { CardMessage } from './CardMessage';
import { ChatMessage } from './ChatMessage';
import type { MessageRowProps } from './messageRowTypes';

interface CommunityMessageRowProps extends MessageRowProps {
  appearance: 'community' | 'chat';
}

export const CommunityMessageRow = memo(function CommunityMessageRow({
  appearance,
  ...row
}: CommunityMessageRowProps) {
  return appearance === 'chat' ? <ChatMessage {...row} /> : <CardMessage {...row} />;
});

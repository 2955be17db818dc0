/*
 * Draws one message's translation state and binds its retry and settings callbacks to the
 * message's id; the key on that id makes React start the child afresh when another message takes
 * its place.
 */
import { InlineMessageTranslation } from '../../chat-kit/InlineMessageTranslation';
import type { MessageRowProps } from './messageRowTypes';

export function MessageTranslation(
  props: Pick<MessageRowProps, 'message' | 'translation' | 'actions'>,
) {
  const { message, translation, actions } = props;
  const { messageId } = message;
  return (
    <InlineMessageTranslation
      key={messageId}
      state={translation}
      onRetry={() => actions.retryTranslation(messageId)}
      onSettings={() => actions.openTranslationSettings(messageId)}
    />
  );
}

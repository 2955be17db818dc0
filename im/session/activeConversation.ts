import { conversationKey } from '../model/conversationKey';

const CHAT_PATH = /\/im\/(private|groups)\/([^/]+)\/?$/;

/** The conversation whose messages are on the screen; pages below a chat show none. */
export function activeConversationKey(path: string): string | undefined {
  const [, folder, segment = ''] = CHAT_PATH.exec(path) ?? [];
  if (!folder) return undefined;
  try {
    const targetId = decodeURIComponent(segment);
    return conversationKey(folder === 'groups' ? 'group' : 'private', targetId);
  } catch {
    return undefined;
  }
}

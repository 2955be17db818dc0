interface ChatContent {
  readonly hasMessages: boolean;
  /** The list stands where the user shall find it. */
  readonly positionReady: boolean;
  readonly historyLoaded: boolean;
  readonly failed: boolean;
  /** For the one message at which the chat opens. */
  readonly searching: boolean;
}

/** Whether a chat can be shown: nothing of it moves any more by itself. */
export function nativeImChatSurfaceContentReady(content: ChatContent): boolean {
  const { hasMessages, positionReady, historyLoaded, failed, searching } = content;
  return hasMessages ? positionReady : failed || (historyLoaded && !searching);
}

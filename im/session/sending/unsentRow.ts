/** The ids under which the messages of failures stand in their chats. */
const clientMessageIds = new WeakMap<object, string>();

/** Notes which message it is that failed. */
export function rememberUnsentRow(error: unknown, clientMessageId: string | undefined): void {
  if (error instanceof Error && clientMessageId) clientMessageIds.set(error, clientMessageId);
}

/** Undefined for what was refused before it stood in the chat. */
export function unsentRowOf(error: unknown): string | undefined {
  return error instanceof Error ? clientMessageIds.get(error) : undefined;
}

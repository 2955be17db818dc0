import type { NativeImMessageMap } from '../model/messageBudget';
import type { NativeImMessage } from '../model/nativeImMessage';

const NOTHING: readonly NativeImMessage[] = [];

/** Changes one conversation's messages; gives the same map when they stay the same list. */
export function changeNativeImMessages(
  held: NativeImMessageMap,
  key: string,
  change: (messages: readonly NativeImMessage[]) => readonly NativeImMessage[],
): NativeImMessageMap {
  const messages = held.get(key) ?? NOTHING;
  const next = change(messages);
  return next === messages ? held : new Map(held).set(key, next);
}

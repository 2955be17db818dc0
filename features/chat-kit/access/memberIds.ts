import type { NativeImMessage } from '@/im/model/nativeImMessage';

const MAX_MEMBERS = 100;

/** Who wrote them; the service itself is nobody. */
export function sendersOf(messages: readonly NativeImMessage[]): string[] {
  return toMemberIds(messages.filter(({ system }) => !system).map((each) => each.senderUserId));
}

/** Each once, in an order that doesn't depend on who was seen first. */
export function toMemberIds(userIds: readonly string[]): string[] {
  return [...new Set(userIds.filter(Boolean))].sort();
}

/** Those who are wanted now, and as many of the others as there is room for. */
export function growSelection(held: readonly string[], wanted: readonly string[]): string[] {
  return [...new Set([...wanted, ...held])].slice(0, MAX_MEMBERS).sort();
}

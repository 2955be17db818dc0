/*
 * Accepts a group message only if the body parsed from its `extra` passes each check, so one bad
 * field makes the answer false.
 */
import { isOneOf, readName } from './fieldChecks';
import { ImConversationType } from './imEnums';
import { parseBody } from './messageBody';
import type { ImTransportMessage } from './transportMessage';

const KINDS = ['created', 'renamed', 'started', 'ended', 'closed'];
const ROOM_ID = /^[A-Za-z0-9]{1,64}$/;

/** Whether a text tells a group what happens in one of its live rooms. */
export function isGroupLiveEvent(message: ImTransportMessage): boolean {
  if (message.conversationType !== ImConversationType.GROUP) return false;
  const event = parseBody(message.extra);
  return (
    event?.version === 1 &&
    isOneOf(event.kind, KINDS) &&
    typeof event.roomId === 'string' &&
    ROOM_ID.test(event.roomId.trim()) &&
    readName(event.name, 2, 40) !== undefined &&
    (event.kind !== 'started' || isOneOf(event.mode, ['audio', 'video']))
  );
}

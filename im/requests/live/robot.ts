/*
 * Manages the comments that a robot makes in a live room: whether it is on, which comments it has,
 * and a call that sets one off. Everything is addressed by room, and the answers are unparsed
 * records.
 */
import { type ImRecord, recordsIn } from '../answers';
import { getLive, postLive, putLive, sendLive } from './callLive';

/** The robot comments in a live room. Gives `configured` and `enabled`; so does the change. */
export function getImLiveRobotConfig(roomId: string): Promise<ImRecord> {
  return getLive('robot-config', { roomId });
}

export function updateImLiveRobotConfig(config: {
  readonly roomId: string;
  readonly enabled: boolean;
}): Promise<ImRecord> {
  return putLive('robot-config', config);
}

export async function listImLiveRobotComments(roomId: string): Promise<readonly ImRecord[]> {
  return recordsIn(await getLive('robot-comments', { roomId }), 'comments');
}

export function createImLiveRobotComment(comment: {
  readonly roomId: string;
  readonly locale: string;
  readonly content: string;
}): Promise<ImRecord> {
  return postLive('robot-comments', comment);
}

export function deleteImLiveRobotComment(
  roomId: string,
  commentId: string | number,
): Promise<ImRecord> {
  // The ids go as JSON and not in the path, so this needs sendLive with its free choice of method.
  return sendLive('DELETE', 'robot-comments', { roomId, commentId });
}

export function triggerImLiveRobotComment(roomId: string, locale: string): Promise<ImRecord> {
  // Names a language but no comment, so the caller can't choose here which one appears.
  return postLive('robot-comments/trigger', { roomId, locale });
}

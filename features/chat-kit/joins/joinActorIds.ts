import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { groupJoinActorId } from '@/im/model/unreadCounts';

/** Who joined: each once, in the order of the notices. */
export function joinActorIds(notices: readonly NativeImMessage[]): readonly string[] {
  const ids = notices.map(groupJoinActorId).filter((id) => id !== undefined);
  return [...new Set(ids)];
}

import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { getImConnectionRevision } from '@/im/transport/connectionStatus';
import type { NativeImWriter } from '../nativeImWriter';
import type { HistoryWindows } from './historyWindows';

/** Knows which of a chat's messages have no gap between them: one may have arrived behind a gap. */
export interface JoinedMessages {
  readonly of: (key: string) => readonly NativeImMessage[];
  /** To be called for each connection before it brings anything. */
  readonly followConnection: () => void;
}

export function createJoinedMessages(
  writer: Pick<NativeImWriter, 'getState'>,
  windows: HistoryWindows,
): JoinedMessages {
  let connected = { generation: 0, revision: 0 };
  /** Their ids. After a start, and for another account, only the archive knows. */
  let joinedAtConnect: ReadonlyMap<string, ReadonlySet<string>> = new Map();

  /** Once a chat was read, the connection brings all that follows. */
  function joinedOf(key: string): readonly NativeImMessage[] {
    const window = windows.get(key);
    const isRead = window?.connectionRevision === connected.revision && !window.deltaPending;
    const messages = writer.getState().messages.get(key) ?? [];
    return messages.filter(({ id, sentTime }) =>
      isRead ? sentTime >= window.cursor : joinedAtConnect.get(key)?.has(id),
    );
  }

  return {
    of: joinedOf,
    followConnection: () => {
      const { session, messages } = writer.getState();
      const generation = session.generationRef.current;
      const revision = getImConnectionRevision();
      if (revision === connected.revision) return;
      const keys = generation === connected.generation ? [...messages.keys()] : [];
      joinedAtConnect = new Map(
        keys.map((key) => [key, new Set(joinedOf(key).map(({ id }) => id))]),
      );
      connected = { generation, revision };
    },
  };
}

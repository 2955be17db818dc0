import type { NativeImMessageMap } from '@/im/model/messageBudget';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import type { NativeImProfile } from '@/im/requests/nativeImProfile';

/** The wallet account whose messages are meant. */
export interface ImAccountScope {
  readonly accountId?: string;
  readonly address: string;
}

/** What the messaging store holds. A record or list that changes is replaced, never changed in place. */
export interface NativeImCacheSnapshot {
  readonly version: 1;
  /** The cache key. */
  readonly scope: string;
  readonly updatedAt: number;
  readonly conversations: readonly NativeImConversation[];
  readonly messages: NativeImMessageMap;
  readonly groups: readonly ImGroupRecord[];
  readonly privateConversations: readonly ImRecord[];
  readonly profiles: ReadonlyMap<string, NativeImProfile>;
}

/** A snapshot as it was stored: its records are checked one by one when they are restored. */
export interface StoredSnapshot {
  readonly updatedAt: unknown;
  readonly conversations: readonly unknown[];
  readonly messages: Readonly<Record<string, unknown>>;
  readonly groups: readonly unknown[];
  readonly privateConversations: readonly unknown[];
  readonly profiles: Readonly<Record<string, unknown>>;
}

/** One of the two ways in which a scope can lie in the record store. */
export interface CacheLayout {
  /** Null when nothing is stored. Throws `ImCacheDamage` for what doesn't fit together. */
  read(key: string): Promise<StoredSnapshot | null>;
  write(key: string, snapshot: NativeImCacheSnapshot): Promise<void>;
  remove(key: string): Promise<void>;
  /** What can still be read of a damaged scope. */
  salvage(key: string): Promise<StoredSnapshot>;
  /** Puts a snapshot in the place of whatever is stored. */
  replace(key: string, snapshot: NativeImCacheSnapshot): Promise<void>;
}

import { useEffect, useState, useSyncExternalStore } from 'react';
import type { ImRecord } from '@/im/requests/answers';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { createSearchRelations, type SearchRelationship } from './searchRelations';

export interface NativeImSearchRelations {
  /** By social uid. */
  readonly relations: ReadonlyMap<string, SearchRelationship>;
  /** Of whom the service didn't tell. */
  readonly failed: ReadonlySet<string>;
  /** Before the user leaves for somebody's page, from which they may follow them. */
  readonly visit: (socialUid: string) => void;
  readonly retryRelationship: (socialUid: string) => void;
  readonly updateRelationship: (socialUid: string, relationship: ImRecord) => void;
}

const SEPARATOR = '\0';

/** How the user stands to these people; one request each, so give only those on the screen. In `MessagingGate`. */
export function useNativeImSearchRelations(socialUids: readonly string[]): NativeImSearchRelations {
  const isCurrent = useNativeImOperationScope('search-relationships');
  const [holder] = useState(() => createSearchRelations(isCurrent));
  const { values, failed } = useSyncExternalStore(holder.subscribe, holder.getState);
  const wanted = [...new Set(socialUids)]
    .filter((uid) => uid !== '')
    .sort()
    .join(SEPARATOR);
  useEffect(() => holder.want(wanted ? wanted.split(SEPARATOR) : []), [holder, wanted]);
  const isFocused = useNativeImSceneFocus();
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  return {
    relations: values,
    failed,
    visit: holder.visit,
    retryRelationship: holder.retry,
    updateRelationship: holder.update,
  };
}

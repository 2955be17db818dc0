/*
 * Joins three sources for the page: the state of a ContactRecommendation, the user's remarks on
 * contacts, and a query held here. Names and matches are worked out on each render, so a new
 * remark or letter shows without another load.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { contactName } from '@/im/session/contacts/contactName';
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { ContactRecommendation } from './ContactRecommendation';
import { findRecipients } from './findRecipients';

/** Begins anew each time the page comes to the front. */
export function useNativeImContactRecommendation(
  userId: string | undefined,
  uid: string | undefined,
) {
  const isFocused = useNativeImSceneFocus();
  const readState = useNativeImStateReader();
  // An empty userId gives way to uid: '' and '42' make 'recommend:42'.
  const isCurrent = useNativeImOperationScope(`recommend:${userId || uid || ''}`);
  const recommendation = useScopedObject(
    isCurrent,
    () => new ContactRecommendation({ userId, uid, readState, isCurrent }),
  );
  // What enter returns becomes the effect's cleanup, run when focus is lost, the object changes or
  // the page unmounts.
  useEffect(() => (isFocused ? recommendation.enter() : undefined), [isFocused, recommendation]);
  // These methods are passed on detached, like send, load and loadMore below, so they must work
  // without their receiver.
  const { candidates, ...state } = useSyncExternalStore(
    recommendation.subscribe,
    recommendation.getState,
  );
  const { remarks } = useNativeImContactRemarks();
  const [query, setQuery] = useState('');
  const people = [...candidates.values()].map((profile) => ({
    profile,
    name: contactName(remarks, profile),
  }));
  return {
    ...state,
    recipients: findRecipients(people, query),
    query,
    setQuery,
    send: recommendation.send,
    reload: recommendation.load,
    loadMore: recommendation.loadMore,
  };
}

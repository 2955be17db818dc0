/*
 * Binds the e-mail recovery to its page: one holder for the life of the component, active only
 * while the page has focus.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { AcceptRecoveredIdentity } from './acceptRecoveredIdentity';
import { describeEmailRecovery } from './describeEmailRecovery';
import { createNativeImEmailIdentity } from './emailIdentity';

/** The recovery by e-mail, for its page. `completeRecovery` is the messaging store's own. */
export function useNativeImEmailIdentity(completeRecovery: AcceptRecoveredIdentity) {
  // The initialiser runs once, so a different completeRecovery on a later render has no effect.
  const [holder] = useState(() => createNativeImEmailIdentity(completeRecovery));
  const { state, activate, ...operations } = holder;
  const isFocused = useIsFocused();
  // What activate returns serves as the effect's cleanup and runs when focus is lost.
  useEffect(() => (isFocused ? activate() : undefined), [isFocused, activate]);
  const facts = useStore(state);
  return { ...facts, ...describeEmailRecovery(facts), ...operations };
}

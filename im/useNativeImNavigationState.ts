/*
 * Reads the navigation state from its context, and throws outside the provider, so callers need no
 * check for null.
 */
import { use } from 'react';
import { NativeImNavigationContext, type NativeImNavigationState } from './session/nativeImStore';

/** What the tabs show of messaging. */
export function useNativeImNavigationState(): NativeImNavigationState {
  const state = use(NativeImNavigationContext);
  if (!state) throw new Error('useNativeImNavigationState must be used inside NativeImProvider');
  return state;
}

import { use, useMemo, useSyncExternalStore } from 'react';
import type { NativeImState } from './nativeImState';
import { NativeImContext, type NativeImStore, SocialIdentityAccessContext } from './nativeImStore';

type Field = keyof NativeImState;

const SEPARATOR = '\0';

/** Reads the state at the moment of the call, for callbacks; the caller isn't redrawn. */
export function useNativeImStateReader(): NativeImStore['getSnapshot'] {
  return useNativeImStore().getSnapshot;
}

/** Redraws when the selected value is another one: of the same state it must be the very same. */
export function useNativeImSelector<T>(select: (state: NativeImState) => T): T {
  const { subscribe, getSnapshot } = useNativeImStore();
  return useSyncExternalStore(subscribe, () => select(getSnapshot()));
}

/** Redraws with every change of the account. Most screens name what they read: `useNativeImFields`. */
export function useNativeIm(): NativeImState {
  const { subscribe, getSnapshot } = useNativeImStore();
  return useSyncExternalStore(subscribe, getSnapshot);
}

/** Redraws when one of the named fields changes. */
export function useNativeImFields<Name extends Field>(
  ...fields: readonly Name[]
): Pick<NativeImState, Name> {
  const names = fields.join(SEPARATOR);
  const pick = useMemo(() => createPicker<Name>(names), [names]);
  return useNativeImSelector(pick);
}

/** Gives the user's social uid, after a proof where one is needed; null where messaging doesn't run. */
export function useSocialIdentityAccess(): (() => Promise<string>) | null {
  return use(SocialIdentityAccessContext);
}

/** For the one component that runs messaging. */
export function useNativeImStore(): NativeImStore {
  const store = use(NativeImContext);
  if (!store) throw new Error('Native IM hooks must be used inside NativeImProvider');
  return store;
}

function createPicker<Name extends Field>(names: string) {
  type Fields = Pick<NativeImState, Name>;
  const fields = names.split(SEPARATOR) as Name[];
  let last: Fields | undefined;
  return (state: NativeImState): Fields => {
    const held = last;
    if (held && fields.every((field) => Object.is(held[field], state[field]))) return held;
    last = Object.fromEntries(fields.map((field) => [field, state[field]])) as unknown as Fields;
    return last;
  };
}

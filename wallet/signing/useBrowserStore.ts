/*
 * Keeps sign-in tokens by lower-case address in memory and in storage. Loading starts with the
 * first import; until it succeeds, changes apply to memory at once and are also recorded, to be
 * replayed on the stored tokens.
 */
import { create } from 'zustand';
import { captureError } from '@/api/log/captureError';
import { createQueue } from '@/platform/queue/createQueue';
import { type ActivityTokens, readActivityTokens, writeActivityTokens } from './activityTokens';

interface BrowserState {
  activityTokensByAddress: ActivityTokens;
  /** "" for an address without a sign-in. */
  getActivityToken: (address?: string) => string;
  setActivityToken: (address: string, token: string) => void;
  clearActivityToken: (address: string) => void;
  /** Signs all accounts out of the trusted pages. */
  clearBrowserCache: () => void;
}

type Change = (tokens: ActivityTokens) => ActivityTokens;

const inOrder = createQueue();
/** Made before the stored tokens were there, and made again on those. */
let earlyChanges: Change[] | null = [];
let loading: Promise<void> | null = null;

export const useBrowserStore = create<BrowserState>((set, get) => {
  const changeTokens = (change: Change) => {
    const tokens = change(get().activityTokensByAddress);
    // Recorded even if memory stays the same: clearing an address that isn't loaded yet must still
    // remove its stored token.
    earlyChanges?.push(change);
    // A change without effect has to return the very object it was given.
    if (tokens === get().activityTokensByAddress) return;
    set({ activityTokensByAddress: tokens });
    // Saving before the load would overwrite tokens that haven't been read.
    if (!earlyChanges) saveTokens();
  };
  return {
    activityTokensByAddress: {},
    getActivityToken: (address = '') => get().activityTokensByAddress[address.toLowerCase()] ?? '',
    setActivityToken: (address, token) => {
      const key = address.toLowerCase();
      // "" is what getActivityToken looks up when it gets no address.
      if (!key) return;
      changeTokens((tokens) =>
        (tokens[key] ?? '') === token ? tokens : { ...tokens, [key]: token },
      );
    },
    clearActivityToken: (address) => {
      const key = address.toLowerCase();
      changeTokens((tokens) => {
        if (!tokens[key]) return tokens;
        const { [key]: _ended, ...others } = tokens;
        return others;
      });
    },
    clearBrowserCache: () => changeTokens(() => ({})),
  };
});

/** Never rejects: tokens that can't be read are none, until they are asked for again. */
export function waitForActivityTokens(): Promise<void> {
  // Callers share one load; a failed one makes room for the next.
  loading ??= loadTokens().catch((error) => {
    loading = null;
    captureError(error, { operation: 'read_activity_tokens' });
  });
  return loading;
}

async function loadTokens(): Promise<void> {
  const stored = await readActivityTokens();
  const tokens = (earlyChanges ?? []).reduce((current, change) => change(current), stored);
  // No await from the replay to setState, so no change can slip in between.
  earlyChanges = null;
  useBrowserStore.setState({ activityTokensByAddress: tokens });
  if (tokens !== stored) saveTokens();
}

function saveTokens(): void {
  // Reads the tokens when its turn comes, so a delayed write stores the latest ones.
  inOrder(() => writeActivityTokens(useBrowserStore.getState().activityTokensByAddress)).catch(
    (error) => captureError(error, { operation: 'write_activity_tokens' }),
  );
}

void waitForActivityTokens();

/*
 * Holds the state of the token picker: the typed text, a chosen token that still lacks decimals,
 * and the outcome of the last look-up. On each render the list and the look-up target are derived
 * from these, and an effect asks for the target after a short delay. An answer either completes
 * the pending choice through `onSelect` or is stored under a key that ties it to its address and
 * try. Changing the text, retrying or cancelling makes older answers irrelevant, by abort or by
 * key.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { lookUp } from '@/api/lookUp';
import { clipboard } from '@/platform/clipboard/clipboard';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { SwapPickerToken } from '../../rules/buildSwapPickerTokens';
import type { SwapToken } from '../../service/swapRecords';
import {
  describeTokenSearch,
  findLookupTarget,
  findTokens,
  isOtherSidesToken,
  readPastedQuery,
  type TokenSearch,
} from './tokenSearch';

/**
 * Each change of target restarts this wait, so passing states of the text cause no requests.
 */
const LOOKUP_DELAY_MS = 300;

type SwapTokenLookupStatus = 'found' | 'missing' | 'rateLimited' | 'failed';

interface LookupOutcome {
  /** Of what was looked up: another address or another try makes it stale. */
  key: string;
  status: SwapTokenLookupStatus;
  token?: SwapToken;
}

export interface TokenPickerInput {
  tokens: readonly SwapPickerToken[];
  /** The token of the other side. */
  excludedAddress?: string;
  lookupToken?: (address: string, signal: AbortSignal) => Promise<SwapToken>;
  onSelect: (token: SwapToken) => void;
}

/**
 * Keyed by the error's message, which carries the code. Codes not listed here count as `failed`.
 */
const FAILURE_STATUS: Readonly<Record<string, SwapTokenLookupStatus>> = {
  SWAP_TOKEN_UNSUPPORTED: 'missing',
  SWAP_RATE_LIMITED: 'rateLimited',
  SWAP_BUSY: 'rateLimited',
};

const OUTCOME_TEXTS: Readonly<Record<SwapTokenLookupStatus, MessageKey>> = {
  found: 'nativeSwap.noTokens',
  missing: 'nativeSwap.contractNotFound',
  rateLimited: 'nativeSwap.rateLimited',
  failed: 'nativeSwap.contractLookupFailed',
};

export function useTokenPicker(input: TokenPickerInput) {
  const { tokens, excludedAddress, lookupToken, onSelect } = input;
  const [typed, setTyped] = useState('');
  /** A listed token that was chosen but has to be looked up first. */
  const [pendingAddress, setPendingAddress] = useState('');
  const [tries, setTries] = useState(0);
  const [outcome, setOutcome] = useState<LookupOutcome | null>(null);

  const search = describeTokenSearch(typed, excludedAddress);
  const found = findTokens(tokens, search);
  const target = lookupToken ? findLookupTarget(search, found, pendingAddress) : '';
  // An outcome counts only for the same address and try. After `0xef…:0` has failed, a retry looks
  // for `0xef…:1`, so the old failure vanishes and the state reads as looking up again. With no
  // target nothing matches, because no look-up runs for an empty one.
  const current = outcome?.key === `${target}:${tries}` ? outcome : null;
  const isLookingUp = target !== '' && current === null;

  // Hides the imported `lookUp` inside this hook; `askForToken` uses the imported one. As an
  // effect event it sees the latest props without being a dependency, so a new `onSelect` function
  // does not restart the delay.
  const lookUp = useEffectEvent(async (signal: AbortSignal) => {
    if (!lookupToken) return;
    const answer = await askForToken(lookupToken, target, signal);
    // The target changed or the picker closed during the request; going on would show or select a
    // token nobody is waiting for.
    if (signal.aborted) return;
    // A pending choice is finished at once. No outcome is stored then, so the looking-up notice
    // stays until the caller removes the picker.
    if (answer.token && pendingAddress !== '') onSelect(answer.token);
    else setOutcome({ key: `${target}:${tries}`, ...answer });
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another try is another look-up
  useEffect(() => {
    if (target === '') return;
    const request = new AbortController();
    const timer = setTimeout(() => void lookUp(request.signal), LOOKUP_DELAY_MS);
    // Covers both phases: the timer is stopped if the request has not begun, and the signal is
    // aborted if it has.
    return () => {
      clearTimeout(timer);
      request.abort();
    };
  }, [target, tries, pendingAddress]);

  const dropPending = () => {
    setPendingAddress('');
    setOutcome(null);
  };
  const type = (text: string) => {
    setTyped(text);
    // Typing gives up a pending choice; otherwise its address would keep precedence over the new
    // query.
    setPendingAddress('');
  };

  return {
    typed,
    type,
    listed: listTokens(found, pendingAddress, current),
    isLookingUp,
    emptyText: isLookingUp
      ? ('nativeSwap.lookingUpContract' as const)
      : explainEmptyList(search, current, lookupToken !== undefined),
    canRetry: current?.status === 'failed' || current?.status === 'rateLimited',
    retry: () => setTries(tries + 1),
    /** Present while a chosen token is looked up. */
    abandon: pendingAddress === '' ? undefined : dropPending,
    canChoose: (token: SwapPickerToken) => hasDecimals(token) || lookupToken !== undefined,
    choose(token: SwapPickerToken) {
      // The list filter already drops this token, but a looked-up answer is listed without passing
      // through that filter.
      if (token.address.toLowerCase() === search.excludedAddress) return;
      if (hasDecimals(token)) {
        onSelect(token);
      } else if (lookupToken) {
        // An outcome left from an earlier look-up with the same key would otherwise show at once,
        // before the new request is made.
        setOutcome(null);
        // This empties the list and becomes the look-up target. The typed text stays, so
        // cancelling brings back the same results.
        setPendingAddress(token.address.toLowerCase());
      }
    },
    async paste() {
      try {
        type(readPastedQuery(await clipboard.read()));
      } catch (error) {
        captureError(error, { operation: 'native_swap_paste_contract' });
      }
    },
  };
}

export type TokenPicker = ReturnType<typeof useTokenPicker>;

async function askForToken(
  lookupToken: NonNullable<TokenPickerInput['lookupToken']>,
  address: string,
  signal: AbortSignal,
): Promise<Omit<LookupOutcome, 'key'>> {
  try {
    return { status: 'found', token: await lookupToken(address, signal) };
  } catch (error) {
    const status = (error instanceof Error && lookUp(FAILURE_STATUS, error.message)) || 'failed';
    // An aborted request may reject as well; that is expected and not worth a report.
    if (status === 'failed' && !signal.aborted) {
      captureError(error, { operation: 'native_swap_token_lookup' });
    }
    return { status };
  }
}

function hasDecimals(token: SwapPickerToken): token is SwapToken {
  return token.decimals !== undefined;
}

function listTokens(
  found: readonly SwapPickerToken[],
  pendingAddress: string,
  outcome: LookupOutcome | null,
): readonly SwapPickerToken[] {
  if (pendingAddress !== '') return [];
  // A looked-up token replaces the local matches instead of joining them.
  return outcome?.token ? [outcome.token] : found;
}

function explainEmptyList(
  search: TokenSearch,
  outcome: LookupOutcome | null,
  canLookUp: boolean,
): MessageKey {
  if (isOtherSidesToken(search)) return 'nativeSwap.sameToken';
  if (outcome) return OUTCOME_TEXTS[outcome.status];
  // The beginning of an address finds nothing by itself.
  const isContract = canLookUp && search.query.startsWith('0x');
  // With a look-up available, `0x12` without matches asks for the full address; without one, it
  // simply finds no tokens.
  return isContract ? 'nativeSwap.fullContractRequired' : 'nativeSwap.noTokens';
}

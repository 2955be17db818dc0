import { captureError } from '@/api/log/captureError';
import { type ImRecord, recordIn, recordsIn } from '../requests/answers';
import { captureImRequestIdentity } from '../requests/requestIdentity';
import { IM_ROOT } from '../requests/requestPath';
import { getImSocialActivationStatus } from '../requests/socialStatus';

/** What a user's wallet holds on one chain. */
export interface NativeImChainHolding {
  readonly chainId: string;
  readonly nativeSymbol: string;
  readonly totalUsd: string;
}

/** Whether the service lets the user message, and what it asks for that. Amounts are in US dollars. */
export interface NativeImActivationStatus {
  readonly activated: boolean;
  /** "ready" once the service knows what the wallet holds, "unavailable" when it can't find out. */
  readonly evaluationState: string;
  readonly eligible: boolean;
  readonly thresholdUsd: string;
  readonly totalUsd: string;
  readonly remainingUsd: string;
  /** For a limited time the service lets everybody in. */
  readonly bypass: { readonly active: boolean; readonly endsAt: string };
  readonly chains: readonly NativeImChainHolding[];
}

/** What keeps the user out, in the form in which pages show it. */
export type NativeImActivationGate =
  | { readonly kind: 'unavailable' }
  | { readonly kind: 'bypass'; readonly endsAt: string }
  | { readonly kind: 'eligible' }
  | {
      readonly kind: 'progress';
      readonly thresholdUsd: string;
      readonly totalUsd: string;
      readonly remainingUsd: string;
      readonly chainSummary: string;
    };

const ZERO = /^0(\.0+)?$/;

export function parseNativeImActivation(record: ImRecord): NativeImActivationStatus {
  const text = (field: string) => textOf(record, field);
  const bypass: ImRecord = recordIn(record, 'bypass') ?? {};
  const chains = recordsIn(record, 'chains');
  // Older services name two chains instead of listing them.
  const named = [recordIn(record, 'ethereum'), recordIn(record, 'bsc')].filter(
    (chain) => chain !== undefined,
  );
  return {
    activated: record.activated === true,
    evaluationState: text('evaluationState'),
    eligible: record.eligible === true,
    thresholdUsd: text('thresholdUsd'),
    totalUsd: text('totalUsd'),
    remainingUsd: text('remainingUsd'),
    bypass: { active: bypass.active === true, endsAt: textOf(bypass, 'endsAt') },
    chains: (chains.length > 0 ? chains : named).map((chain) => ({
      chainId: textOf(chain, 'chainId'),
      nativeSymbol: textOf(chain, 'nativeSymbol'),
      totalUsd: textOf(chain, 'totalUsd'),
    })),
  };
}

export function isNativeImActivationFree(status: NativeImActivationStatus): boolean {
  const { evaluationState, eligible, thresholdUsd } = status;
  return evaluationState === 'ready' && eligible && ZERO.test(thresholdUsd);
}

/** Null for whom nothing keeps out. */
export function toNativeImActivationGate(
  status: NativeImActivationStatus | null,
): NativeImActivationGate | null {
  if (!status || status.activated || isNativeImActivationFree(status)) return null;
  const { evaluationState, bypass, eligible, thresholdUsd, totalUsd, remainingUsd } = status;
  if (evaluationState === 'unavailable') return { kind: 'unavailable' };
  if (bypass.active) return { kind: 'bypass', endsAt: bypass.endsAt };
  if (eligible) return { kind: 'eligible' };
  const chainSummary = status.chains
    .map((chain) => `${nameNativeImChain(chain)} ${chain.totalUsd}U`)
    .join(' / ');
  return { kind: 'progress', thresholdUsd, totalUsd, remainingUsd, chainSummary };
}

export function nameNativeImChain({ nativeSymbol, chainId }: NativeImChainHolding): string {
  return nativeSymbol || chainId;
}

/** Null when nobody can tell. */
export async function loadNativeImActivationDiagnostic(): Promise<NativeImActivationStatus | null> {
  const identity = captureImRequestIdentity(`${IM_ROOT}/social/activation`);
  if (identity.uid === null) return null;
  try {
    const record = await getImSocialActivationStatus(identity);
    identity.requireCurrent();
    return record ? parseNativeImActivation(record) : null;
  } catch (error) {
    const isStale = error instanceof Error && error.message === 'NATIVE_IM_IDENTITY_STALE';
    if (!isStale) captureError(error, { operation: 'native_im_activation_status' });
    return null;
  }
}

function textOf(record: ImRecord, field: string): string {
  const value = record[field];
  return typeof value === 'string' ? value : '';
}

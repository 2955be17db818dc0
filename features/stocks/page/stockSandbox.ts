/*
 * Works out how the stock page can be kept apart on an Android phone: in a profile, in an embedded
 * view, in a process of its own, or not at all, with a reason. The module is asked for its mode
 * and abilities first, then the view is looked up if a mode needs it, and the descriptions are
 * built from both. Questions that throw count as a no, so an incomplete module leads to fewer
 * abilities rather than an error.
 */
import type { ComponentType } from 'react';
import { PELVASTRA_PRODUCTION_ORIGIN } from '@/config/deployment';
import { findStockWebView } from '@/platform/stock-web-view/findStockWebView';
import { findStockWebViewModule } from '@/platform/stock-web-view/stockWebViewModule';
import type { StockWebViewModule, StockWebViewProps } from '@/platform/stock-web-view/types';
import type { EmbeddedSandbox, ProcessSandbox, StockSandbox } from '../session/types';
import { installUpdateAssets } from './installUpdateAssets';
import { createProcessSession } from './processSession';
import { readStockDiagnostics } from './readDiagnostics';

/** What this phone's stock module can do. Whatever it lacks, or fails to tell, it can't. */
export function getAndroidPelvastraSandbox(androidApiLevel: number | undefined): StockSandbox {
  const module = attempt(findStockWebViewModule) ?? null;
  const readDiagnostics = () => readStockDiagnostics(module, androidApiLevel);
  if (!module) return { mode: 'unavailable', reason: 'missing-module', readDiagnostics };

  const mode = findMode(module);
  const isEmbeddable = tells(module, 'supportsEmbeddedProcess');
  // Looked up only for the modes that draw in this view; a module that only opens a separate
  // process doesn't need it.
  const View = mode === 'profile' || isEmbeddable ? findView() : null;
  const supportsAuthorization = tells(module, 'supportsAuthorization');
  const base: SandboxBase = {
    readDiagnostics,
    supportsAuthorization,
    supportsDeposit: supportsAuthorization && attempt(() => module.depositBridgeVersion?.()) === 1,
    ...findWarmups(module),
  };

  const embedded = View && isEmbeddable ? describeEmbedded(module, View, base) : undefined;
  // An embeddable module is never offered as a separate process, even when its view is missing.
  const process = isEmbeddable ? undefined : describeProcess(module, mode, base);
  const fallback = embedded ?? process;
  // A profile without its view isn't the end: it falls through to the separate process, if the
  // module can open one.
  if (mode === 'profile' && View) {
    return {
      ...base,
      mode,
      View,
      supportsFirstPaint: tells(module, 'supportsProfileFirstPaint'),
      supportsPreload: tells(module, 'supportsProfilePreloadHandoff'),
      supportsPickerRouteFocus: attempt(() => module.supportsPickerRouteFocus) === true,
      supportsTradePasswordReset: tells(module, 'supportsProfileTradePasswordReset'),
      processFallback: fallback,
    };
  }
  if (fallback) return fallback;
  const reason = mode === 'process' ? 'missing-process' : 'no-isolation';
  // Reached only without a fallback. A missing view is named before the other reasons, since it is
  // what kept the profile or the embedded mode from being used.
  const isViewMissing = mode === 'profile' || isEmbeddable;
  return { mode: 'unavailable', reason: isViewMissing ? 'missing-view' : reason, readDiagnostics };
}

type SandboxBase = Pick<
  ProcessSandbox,
  | 'readDiagnostics'
  | 'supportsAuthorization'
  | 'supportsDeposit'
  | 'prewarmStaticAssets'
  | 'prewarmStockStaticAssets'
>;

/** The calls that answer whether the module can do something. */
type Question = {
  /**
   * Keeps the names that start with 'supports' and are methods; abilities given as plain values
   * are read directly instead. Without '-?' the optional members would add undefined to the union.
   */
  [Name in keyof StockWebViewModule]-?: Name extends `supports${string}`
    ? StockWebViewModule[Name] extends (() => unknown) | undefined
      ? Name
      : never
    : never;
}[keyof StockWebViewModule];

function tells(module: StockWebViewModule, question: Question): boolean {
  // Only a real true counts. A missing method gives undefined, and so does one that throws.
  return attempt(() => module[question]?.()) === true;
}

/**
 * Catches only what is thrown at once; a promise that rejects later passes through.
 */
function attempt<Result>(read: () => Result): Result | undefined {
  try {
    return read();
  } catch {
    return undefined;
  }
}

function findMode(module: StockWebViewModule): 'profile' | 'process' | null {
  // A module that has this method is judged by it alone. If the call throws or gives another word,
  // the mode is null and the check below isn't tried.
  if (attempt(() => module.getSupportMode)) {
    const mode = attempt(() => module.getSupportMode?.());
    return mode === 'profile' || mode === 'process' ? mode : null;
  }
  const isProfile = attempt(() => module.supportsRetainedTab && module.isSupported?.()) === true;
  return isProfile ? 'profile' : null;
}

let knownView: ComponentType<StockWebViewProps> | null = null;

function findView() {
  // Only a found view is kept; after a failure the next call looks again.
  knownView ??= attempt(findStockWebView) ?? null;
  return knownView;
}

function findWarmups(module: StockWebViewModule) {
  const canCache = attempt(() => module.supportsStaticAssetCache) === true;
  const warmStock = async (origin: string, prewarm: boolean) => {
    // Installing comes first and is awaited, so if it fails the prewarming is skipped too.
    if (module.installStockStaticAssets && origin === PELVASTRA_PRODUCTION_ORIGIN) {
      await installUpdateAssets(module);
    }
    if (prewarm) await module.prewarmStockStaticAssets?.(origin);
  };
  const canWarmStock = module.installStockStaticAssets ?? module.prewarmStockStaticAssets;
  return {
    ...(canCache &&
      module.prewarmStaticAssets && {
        // The async wrapper turns an immediate throw into a rejection, which inBackground then
        // swallows.
        prewarmStaticAssets: () => inBackground(async () => module.prewarmStaticAssets?.()),
      }),
    ...(canWarmStock && {
      prewarmStockStaticAssets: (origin: string, prewarm = true) =>
        inBackground(() => warmStock(origin, prewarm)),
    }),
  };
}

/** Only saves time: nobody misses what fails. */
function inBackground(work: () => Promise<unknown>): void {
  work().catch(() => {});
}

function describeEmbedded(
  module: StockWebViewModule,
  View: ComponentType<StockWebViewProps>,
  base: SandboxBase,
): EmbeddedSandbox {
  return { ...base, ...findProcessSkills(module, base), mode: 'embedded', View };
}

function describeProcess(
  module: StockWebViewModule,
  mode: 'profile' | 'process' | null,
  base: SandboxBase,
): ProcessSandbox | undefined {
  const isOffered = mode === 'process' || tells(module, 'supportsIsolatedProcess');
  // Saying that it supports a process isn't enough: without both opening and closing there is no
  // session to offer.
  if (!isOffered || !module.openIsolated || !module.closeIsolated) return undefined;
  const canOpenWithBridge =
    module.openIsolatedWithPresentation ?? module.openIsolatedWithAuthorization;
  // Asking takes the whole round trip: a way to open with the bridge, a way to hear the request
  // and a way to complete it. If one is missing, authorization is off for the process even where
  // the profile has it.
  const canAsk =
    base.supportsAuthorization &&
    Boolean(canOpenWithBridge && module.completeProcessAuthorization && module.addListener);
  // The narrowed answers replace those in base before the other skills are worked out, so deposit,
  // password reset and withdrawal fall away together with authorization.
  const own = {
    ...base,
    supportsAuthorization: canAsk,
    supportsDeposit: canAsk && base.supportsDeposit,
  };
  return {
    ...own,
    ...findProcessSkills(module, own),
    mode: 'process',
    // The session gets the same canAsk that the sandbox announces, so the two can't disagree.
    createSession: (...session) => createProcessSession(module, canAsk, ...session),
  };
}

function findProcessSkills(module: StockWebViewModule, { supportsAuthorization }: SandboxBase) {
  return {
    supportsTradePasswordReset:
      supportsAuthorization && tells(module, 'supportsProcessTradePasswordReset'),
    supportsWithdrawal: supportsAuthorization && tells(module, 'supportsProcessWithdrawal'),
  };
}

/*
 * Turns a stored object of unknown shape into typed app fields, checking value by value so that
 * one bad value doesn't spoil the others. State written under an older version is brought forward
 * here too. Both network lists and the update are settled before the result is built, because the
 * selected network and the needUpdate flag depend on them.
 */
import { isRecord } from '@/api/isRecord';
import { FiatCurrency, Network } from '@/config/network';
import {
  DEFAULT_ENABLED_MAIN_NETWORKS,
  getDefaultEnabledTestNetworks,
  getNetworkManagementMainnets,
} from '@/config/networkConfigs';
import {
  DEFAULT_COLOR_THEME_ID,
  normalizeFontSizePreference,
  normalizeFontWeightPreference,
  resolveColorThemeId,
} from '@/config/preferences';
import type { AppFields } from './appState';
import { compareVersions, resolveCurrentVersion } from './compareVersions';
import { readLanguagePreference } from './languagePreference';
import { migrateEnabledMainNetworks } from './migrateEnabledMainNetworks';
import { parseStoredUpdateInfo, type UpdateInfo } from './updateInfo';

/**
 * Stored state with a lower version goes through the main network migration and gets the default
 * colour theme, so raising this number resets the theme of everyone who chose one before.
 */
export const APP_STORE_VERSION = 16;

/** Absent and unfit values are left undefined and so start from their initial values. */
export function restoreAppFields(
  stored: Readonly<Record<string, unknown>>,
  version: number,
): Partial<AppFields> {
  const isOlder = version < APP_STORE_VERSION;
  const enabledMainNetworks = normalizeEnabledMainNetworks(
    isOlder
      ? migrateEnabledMainNetworks(stored.enabledMainNetworks, version)
      : stored.enabledMainNetworks,
  );
  // An empty stored list stays empty here, since ?? replaces undefined but not []. The main
  // networks differ: for them an empty list means the defaults.
  const enabledTestNetworks =
    networkList(stored.enabledTestNetworks) ?? getDefaultEnabledTestNetworks();
  const versionInfo = restoreUpdate(stored.versionInfo);
  return {
    hasHydrated: true,
    isInitWallet: flag(stored.isInitWallet),
    language: readLanguagePreference(),
    colorMode: oneOf(['light', 'dark', 'system'] as const, stored.colorMode),
    colorThemeId: isOlder ? DEFAULT_COLOR_THEME_ID : resolveColorThemeId(stored.colorThemeId),
    fontSizePreference: normalizeFontSizePreference(stored.fontSizePreference),
    fontWeightPreference: normalizeFontWeightPreference(stored.fontWeightPreference),
    isCommonUpDownColorMode: flag(stored.isCommonUpDownColorMode),
    fiatCurrency: oneOf(Object.values(FiatCurrency), stored.fiatCurrency),
    selectedWalletId: text(stored.selectedWalletId),
    selectedAccountId: text(stored.selectedAccountId),
    selectedNetwork: oneOf(
      [...enabledMainNetworks, ...enabledTestNetworks],
      stored.selectedNetwork,
    ),
    hideBalance: flag(stored.hideBalance),
    needUpdate: versionInfo ? flag(stored.needUpdate) : false,
    versionInfo,
    dismissedUpdateVersion: text(stored.dismissedUpdateVersion),
    showTestNetworks: flag(stored.showTestNetworks),
    developerMode: flag(stored.developerMode),
    aiTradingBetaEnabled: false,
    enabledMainNetworks,
    enabledTestNetworks,
    activityBaseUrlOverride: text(stored.activityBaseUrlOverride),
    goldActivityBaseUrlOverride: text(stored.goldActivityBaseUrlOverride),
    bottomTabUrlOverrides: textMap(stored.bottomTabUrlOverrides),
  };
}

/** An update that has been installed since is none any more. */
function restoreUpdate(stored: unknown): UpdateInfo | null {
  const info = parseStoredUpdateInfo(stored);
  return info && compareVersions(resolveCurrentVersion(), info.latestVersion) ? info : null;
}

/** A user who switched everything off gets the defaults at the next start. */
function normalizeEnabledMainNetworks(stored: unknown): Network[] {
  const managed = getNetworkManagementMainnets();
  // Two filters apply: networkList drops values that are no Network, then those outside the
  // managed mainnets go. A value that is no array ends as [] and so takes the defaults too.
  const kept = networkList(stored)?.filter((network) => managed.includes(network)) ?? [];
  // The defaults are copied so that a change to the restored list can't reach the shared constant.
  return kept.length > 0 ? kept : [...DEFAULT_ENABLED_MAIN_NETWORKS];
}

function networkList(value: unknown): Network[] | undefined {
  const known: readonly unknown[] = Object.values(Network);
  return Array.isArray(value) ? value.filter((item) => known.includes(item)) : undefined;
}

function oneOf<T>(values: readonly T[], value: unknown): T | undefined {
  // Returns the known member itself, which gives the result its type without a cast; a missing or
  // foreign value finds nothing.
  return values.find((known) => known === value);
}

function flag(value: unknown): boolean | undefined {
  return typeof value === 'boolean' ? value : undefined;
}

function text(value: unknown): string | undefined {
  return typeof value === 'string' ? value : undefined;
}

function textMap(value: unknown): Record<string, string> | undefined {
  if (!isRecord(value)) return undefined;
  const entries = Object.entries(value);
  // A bad entry is dropped alone: { a: 'x', b: 1 } becomes { a: 'x' }.
  return Object.fromEntries(
    entries.filter((entry): entry is [string, string] => typeof entry[1] === 'string'),
  );
}

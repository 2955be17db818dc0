import { appInfo } from '@/platform/app-info/appInfo';
import { getApiEnvOverride, type RuntimeEnv } from './apiEnvOverride';
import {
  MAIN_NETWORK_LIST,
  PREVIEW_APPLICATION_ID,
  SOLANA_SWITCH,
  SWAP_ENTRY_SWITCH,
} from './deployment';
import { isProductionMonolithDeployment, isTestPreviewDeployment } from './deploymentSwitches';
import {
  devEnvConfig,
  type EnvConfig,
  previewEnvConfig,
  productionEnvConfig,
} from './environmentRecords';
import { parseBoolEnv, parseNetworkListEnv } from './settingValues';

const RECORDS: Record<RuntimeEnv, EnvConfig> = {
  dev: devEnvConfig,
  preview: previewEnvConfig,
  production: productionEnvConfig,
};

const ENV_BY_CHANNEL: Partial<Record<string, RuntimeEnv>> = {
  development: 'dev',
  dev: 'dev',
  preview: 'preview',
  production: 'production',
};

/** A test-preview build must not run as the production application. */
function isTestPreviewAuthority(): boolean {
  if (!isTestPreviewDeployment()) return false;
  const channels = [appInfo.updateChannel, appInfo.configuredChannel];
  const allowed =
    appInfo.applicationId === PREVIEW_APPLICATION_ID &&
    !channels.includes('production') &&
    channels.includes('preview');
  if (!allowed) throw new Error('TEST_PREVIEW_CHANNEL_REQUIRED');
  return true;
}

/** The environment that the kind of build dictates, if it does. */
function getForcedEnv(): RuntimeEnv | undefined {
  if (isTestPreviewAuthority()) return 'preview';
  return isProductionMonolithDeployment() ? 'production' : undefined;
}

export function getRuntimeEnv(): RuntimeEnv {
  return (
    getForcedEnv() ??
    ENV_BY_CHANNEL[appInfo.updateChannel ?? ''] ??
    ENV_BY_CHANNEL[appInfo.configuredChannel ?? ''] ??
    'production'
  );
}

/** The environment that API calls go to: the runtime's, unless a developer chose another. */
export function getEffectiveApiEnv(): RuntimeEnv {
  return getForcedEnv() ?? getApiEnvOverride() ?? getRuntimeEnv();
}

/** Whether the installed build is a preview, whatever environment it talks to. */
export function isPreviewChannel(): boolean {
  return (
    appInfo.updateChannel === 'preview' ||
    appInfo.configuredChannel === 'preview' ||
    appInfo.applicationId?.endsWith('.preview') === true
  );
}

const SWAP_ENTRY_ENABLED = parseBoolEnv(SWAP_ENTRY_SWITCH);
const SOLANA_ENABLED = parseBoolEnv(SOLANA_SWITCH);
const MAIN_NETWORKS = parseNetworkListEnv(MAIN_NETWORK_LIST);

/** An environment's record with what the build settings change in it. */
export function getEnvConfigForEnv(env: RuntimeEnv): EnvConfig {
  const record = RECORDS[env];
  const networks = env === 'preview' ? undefined : MAIN_NETWORKS;
  return {
    ...record,
    swapEntryEnabled: SWAP_ENTRY_ENABLED ?? record.swapEntryEnabled,
    solanaEnabled: SOLANA_ENABLED ?? record.solanaEnabled,
    defaultEnabledMainNetworks: networks ?? record.defaultEnabledMainNetworks,
    availableMainNetworks: networks ?? record.availableMainNetworks,
  };
}

export function getEnvConfig(): EnvConfig {
  return getEnvConfigForEnv(getRuntimeEnv());
}

export function getEffectiveApiEnvConfig(): EnvConfig {
  return getEnvConfigForEnv(getEffectiveApiEnv());
}

// Base addresses are read anew for every request: a developer can change the environment.

export function getApiBaseUrl(): string {
  return getEffectiveApiEnvConfig().apiBaseUrl;
}

export function getAppApiBaseUrl(): string {
  return getEffectiveApiEnvConfig().zantAppApiBaseUrl;
}

export function getWalletApiBaseUrl(): string {
  return getEffectiveApiEnvConfig().walletApiBaseUrl;
}

export function getActivityTransferApi(): string {
  return getEffectiveApiEnvConfig().activityTransferApi;
}

export function getActivityAuthHeader(): string {
  return getEffectiveApiEnvConfig().activityAuthHeader;
}

import {
  INTERNAL_STOCK_SWITCH,
  STANDALONE_STOCK_SWITCH,
  STOCK_TEST_SWITCH,
} from '@/config/deployment';
import { getAppApiBaseUrl, getEffectiveApiEnv, getRuntimeEnv } from '@/config/environment';
import { productionEnvConfig } from '@/config/environmentRecords';
import { parseBoolEnv } from '@/config/settingValues';
import { appInfo } from '@/platform/app-info/appInfo';
import { findStockWebViewModule } from '@/platform/stock-web-view/stockWebViewModule';
import { parseHttpsUrl } from './launch/launchUrl';

/** Whether this build trades stocks against the partner's test service. */
export function isPelvastraTestEnabled(): boolean {
  const environments = [getRuntimeEnv(), getEffectiveApiEnv()];
  const channels = [appInfo.updateChannel, appInfo.configuredChannel];
  if ([...environments, ...channels].includes('production')) return false;
  const isDevelopment = environments.every((environment) => environment === 'dev');
  const isSwitchedOn = STOCK_TEST_SWITCH === '1' || (STOCK_TEST_SWITCH !== '0' && isDevelopment);
  return isSwitchedOn && isSandboxApi(getAppApiBaseUrl());
}

/** A host that is sure not to be the production one. */
function isSandboxApi(baseUrl: string): boolean {
  const url = parseHttpsUrl(baseUrl);
  const production = parseHttpsUrl(productionEnvConfig.zantAppApiBaseUrl);
  if (!url || !production || /[?#]/.test(baseUrl)) return false;
  return trimDots(url.hostname) !== trimDots(production.hostname);
}

function trimDots(hostname: string): string {
  return hostname.replace(/\.+$/, '');
}

/** Whether this build may open the production service for anybody at all. */
export function hasStockBuildAccess(): boolean {
  return isOpenToEverybody() || isOpenToInternalRing();
}

export function isOpenToEverybody(): boolean {
  return hasPublicStockBuildAccess() || parseBoolEnv(STANDALONE_STOCK_SWITCH) === true;
}

export function isOpenToInternalRing(): boolean {
  return parseBoolEnv(INTERNAL_STOCK_SWITCH) === true;
}

/** The phone's stock module says so, in a build that talks to the production service. */
function hasPublicStockBuildAccess(): boolean {
  const usesProductionApi =
    getRuntimeEnv() === 'production' &&
    getEffectiveApiEnv() === 'production' &&
    getAppApiBaseUrl() === productionEnvConfig.zantAppApiBaseUrl;
  try {
    return usesProductionApi && findStockWebViewModule()?.productionStockVersion?.() === 1;
  } catch {
    return false;
  }
}

import { isRecord } from '@/api/isRecord';
import { getAppConfig } from '@/api/wallet-core/appEndpoints';
import { createPersistedStore } from '@/wallet/store/createPersistedStore';
import { type BottomTabConfig, parseBottomTabs } from './bottomTabs';

const APP_CONFIG_STORE_PERSIST_KEY = 'app-config-storage';

interface AppConfigState {
  bottomTabs: readonly BottomTabConfig[];
}

/** The last configuration that the server gave; the tab bar starts with it. */
export const useAppConfigStore = createPersistedStore<AppConfigState>(
  {
    key: APP_CONFIG_STORE_PERSIST_KEY,
    version: 0,
    kept: ['bottomTabs'],
    restore: ({ bottomTabs }) => ({
      bottomTabs: Array.isArray(bottomTabs) ? parseBottomTabs(bottomTabs) : undefined,
    }),
  },
  () => ({ bottomTabs: [] }),
);

/** Never rejects: without an answer the last tabs stay. */
export async function refreshAppConfig(): Promise<void> {
  const config = await getAppConfig().catch(() => null);
  if (!isRecord(config)) return;
  const { bottomTabs = [] } = config;
  if (Array.isArray(bottomTabs)) {
    useAppConfigStore.setState({ bottomTabs: parseBottomTabs(bottomTabs) });
  }
}

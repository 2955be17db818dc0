type Items = Map<string, { value: string; prompted: boolean }>;

/**
 * Loads the session modules afresh, as a start of the app does, over what an earlier run stored.
 * Everything that a test uses must come from here: other imports belong to another "process".
 */
export function startApp(stored: Items = new Map()) {
  jest.resetModules();
  const storage =
    require('@/platform/secure-store/secureStore.node') as typeof import('@/platform/secure-store/secureStore.node');
  for (const [key, item] of stored) storage.secureItems.set(key, item);
  const { startBackend } = require('./backend') as typeof import('./backend');
  return {
    storage,
    stored: storage.secureItems,
    backend: startBackend(),
    ...(require('@/platform/clock/clock.node') as typeof import('@/platform/clock/clock.node')),
    ...(require('../session') as typeof import('../session')),
    ...(require('../sessionScope') as typeof import('../sessionScope')),
    ...(require('../sessionRecovery') as typeof import('../sessionRecovery')),
    ...(require('../authorizedRequest') as typeof import('../authorizedRequest')),
  };
}

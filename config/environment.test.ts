import type { AppInfo } from '@/platform/app-info/types';

type Environment = typeof import('./environment') &
  typeof import('./deploymentSwitches') &
  typeof import('./apiEnvOverride');

/** Settings are fixed when the modules load, so each build gets its own copy of them. */
function loadBuild(settings: Record<string, string> = {}, info: Partial<AppInfo> = {}) {
  const before = { ...process.env };
  for (const [name, value] of Object.entries(settings)) process.env[`EXPO_PUBLIC_${name}`] = value;
  jest.resetModules();
  require('@/platform/app-info/appInfo.node').setAppInfo(info);
  const build: Environment = {
    ...require('./environment'),
    ...require('./deploymentSwitches'),
    ...require('./apiEnvOverride'),
  };
  process.env = before;
  return build;
}

const OPEN_BUILD = { PRODUCTION_MONOLITH_DEPLOYMENT: 'false' };

test('the production build stays in production whatever the channel and the override say', () => {
  const build = loadBuild({}, { updateChannel: 'preview' });
  build.setApiEnvOverride('dev');
  expect([build.getRuntimeEnv(), build.getEffectiveApiEnv()]).toEqual(['production', 'production']);
  expect(build.getEnvConfig().swapEntryEnabled).toBe(true);
  expect(build.getEnvConfig().defaultEnabledMainNetworks).toHaveLength(16);
  expect(build.getEnvConfigForEnv('preview').defaultEnabledMainNetworks).toEqual([
    'BSC',
    'ETHEREUM',
    'PI',
    'TRON',
  ]);
});

test.each([
  ['development', null, 'dev'],
  ['beta', 'preview', 'preview'],
  [null, null, 'production'],
])('another build follows its channel (%s, %s)', (updateChannel, configuredChannel, env) => {
  const build = loadBuild(OPEN_BUILD, { updateChannel, configuredChannel });
  expect(build.getRuntimeEnv()).toBe(env);
  build.setApiEnvOverride('preview');
  expect([build.getRuntimeEnv(), build.getEffectiveApiEnv()]).toEqual([env, 'preview']);
});

test('only a known environment is read back as override', () => {
  const build = loadBuild(OPEN_BUILD);
  const { keyValue } = require('@/platform/key-value/keyValue.node');
  keyValue.set('dev.apiEnvOverride', 'dev');
  build.hydrateApiEnvOverride();
  expect(build.getApiEnvOverride()).toBe('dev');
  keyValue.set('dev.apiEnvOverride', 'Production');
  build.hydrateApiEnvOverride();
  expect(build.getApiEnvOverride()).toBeNull();
});

test('build settings are read leniently, and ignored where they say nothing', () => {
  const lenient = loadBuild({ MAIN_NETWORKS: ' bsc, BSC ,tron,dogecoin', SOLANA_ENABLED: ' Yes ' });
  expect(lenient.getEnvConfig()).toMatchObject({
    solanaEnabled: true,
    availableMainNetworks: ['BSC', 'TRON'],
  });
  const senseless = loadBuild({ MAIN_NETWORKS: 'dogecoin', SWAP_ENTRY_ENABLED: '2' });
  expect(senseless.getEnvConfig().swapEntryEnabled).toBe(false);
  expect(senseless.getEnvConfig().availableMainNetworks).toHaveLength(16);
});

test('builds that were put together wrongly refuse to work', () => {
  const gateway = loadBuild({ REALTIME_TEST_GATEWAY: 'wss://test.example' });
  expect(() => gateway.getAppApiBaseUrl()).toThrow('PRODUCTION_REALTIME_TEST_GATEWAY_FORBIDDEN');

  const preview = { TEST_PREVIEW_DEPLOYMENT: 'true' };
  const applicationId = 'com.tovak515.zantwallet.preview';
  const channel = { updateChannel: 'preview' };
  expect(() => loadBuild(preview, channel).getRuntimeEnv()).toThrow(
    'TEST_PREVIEW_CHANNEL_REQUIRED',
  );
  expect(loadBuild(preview, { ...channel, applicationId }).getRuntimeEnv()).toBe('preview');
});

test.each([
  ['https://dapp.example/swap?x=1', true],
  ['https://user:word@dapp.example', false],
  ['https://marudo.dev.zanthorel.example/', false],
  ['dapp.example', false],
])('the browser may open %s: %s', (address, allowed) => {
  expect(loadBuild().isBrowserDestinationAllowed(address)).toBe(allowed);
});

/**
 * Checks the update and build-number rules of app.config.js by loading it under changed
 * environments. readConfig puts a new object in place of process.env, and the hook after each test
 * restores the one kept here.
 */
const environment = process.env;
afterEach(() => {
  process.env = environment;
});

function readConfig(settings: Record<string, string>) {
  // Blanks a channel set on the machine, which would lift the rule for releases; settings come
  // last, so a test can still name one.
  process.env = { ...environment, UPDATE_CHANNEL: '', ...settings };
  let config: { updates: object; android: object } | undefined;
  // The config reads the environment while it loads, so each call needs a fresh copy of the
  // module.
  jest.isolateModules(() => {
    config = require('./app.config.js')({ config: { version: '2.6.0', plugins: [] } });
  });
  return config;
}

const readUpdates = (settings: Record<string, string>) => readConfig(settings)?.updates;

const UPDATES_URL = 'https://updates.example';
const UPDATES_CERTIFICATE = `${__dirname}/keys/updates.pem`;

test('installed apps take new code only if it is signed', () => {
  expect(readUpdates({ UPDATES_URL, UPDATES_CERTIFICATE })).toMatchObject({
    url: UPDATES_URL,
    codeSigningCertificate: 'keys/updates.pem',
    codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
  });
});

test.each([
  ['without a certificate', { UPDATES_URL }],
  ['without https', { UPDATES_URL: 'http://updates.example', UPDATES_CERTIFICATE }],
])('updates %s are for test builds only', (_, settings) => {
  // Both cases fail while the config loads, and naming a channel is enough to let them through.
  expect(() => readUpdates(settings)).toThrow('UPDATES_URL must');
  expect(readUpdates({ ...settings, UPDATE_CHANNEL: 'preview' })).toMatchObject({
    url: settings.UPDATES_URL,
  });
});

test('a release has the build number of its version, unless whoever releases gives one', () => {
  // An empty string counts as 0 and so falls back to the version: 2, then 206, then 20600.
  expect(readConfig({ BUILD_NUMBER: '' })?.android).toMatchObject({ versionCode: 20600 });
  expect(readConfig({ BUILD_NUMBER: '20601' })?.android).toMatchObject({ versionCode: 20601 });
});

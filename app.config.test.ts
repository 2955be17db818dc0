const environment = process.env;
afterEach(() => {
  process.env = environment;
});

function readUpdates(settings: Record<string, string>) {
  process.env = { ...environment, UPDATE_CHANNEL: '', ...settings };
  let updates: unknown;
  jest.isolateModules(() => {
    updates = require('./app.config.js')({ config: { plugins: [] } }).updates;
  });
  return updates;
}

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
  expect(() => readUpdates(settings)).toThrow('UPDATES_URL must');
  expect(readUpdates({ ...settings, UPDATE_CHANNEL: 'preview' })).toMatchObject({
    url: settings.UPDATES_URL,
  });
});

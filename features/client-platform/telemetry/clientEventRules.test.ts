/*
 * Checks which properties of an event survive the sanitizer. Each row gives the reason, the event,
 * the properties put in and those that must be left.
 */
import { sanitizeClientEventProperties as sanitize } from './clientEventRules';

/**
 * Its 42 letters and digits would pass as plain text, so the pattern for sensitive text has to
 * catch it.
 */
const ADDRESS = `0x${'a1'.repeat(20)}`;
/**
 * Each of these characters takes 3 bytes in UTF-8, so 43 make 129, one more than the limit.
 */
const LONG = '机'.repeat(43);

test.each([
  [
    'what the event does not name',
    'wallet_selected',
    { source: 'a', address: 'b' },
    { source: 'a' },
  ],
  ['an unknown reason', 'update_flow', { reason_code: 'x', stage: 'failed' }, { stage: 'failed' }],
  ['a missing reason', 'update_flow', { reason_code: null, type: 'apk' }, { type: 'apk' }],
  ['a path', 'screen_viewed', { screen: '/im/private/7' }, {}],
  ['an address', 'asset_viewed', { source: ADDRESS, chain_id: '56' }, { chain_id: '56' }],
  [
    'a secret',
    'system_environment',
    { rom_name: 'password=1', build_id: 'a b' },
    { build_id: 'a b' },
  ],
  ['a token', 'device_environment', { brand: 'Bearer x', android_api: 35 }, { android_api: 35 }],
  ['no number', 'device_environment', { android_api: Number.NaN, brand: null }, { brand: null }],
  ['a text that is too long', 'system_environment', { rom_version: LONG }, {}],
  ['half a character', 'device_environment', { device_model: 'a\ud800' }, {}],
] as const)('%s stays on the phone', (_what, name, properties, kept) => {
  expect(sanitize(name, properties)).toEqual(kept);
});

test('a long device name is cut between characters', () => {
  const { device_model } = sanitize('device_environment', { device_model: LONG });
  // 42 characters take 126 bytes; the next one would not fit into 128 and is left out whole.
  expect(device_model).toBe('机'.repeat(42));
});

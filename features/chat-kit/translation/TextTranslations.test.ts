/*
 * Runs `TextTranslations` through whole translations against a toy module, with error logging
 * mocked. `openList` builds a holder that follows a made-up chat; a test then toggles a message,
 * awaits `settled` and reads the state. The module, the stored preferences, the app language and
 * the identity live outside the holder, so the first three are set anew before each test.
 */
import { captureError } from '@/api/log/captureError';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { keyValue } from '@/platform/key-value/keyValue';
import { createToyTranslation } from '@/platform/translation/createToyTranslation';
import { setTranslation } from '@/platform/translation/findTranslation.node';
import type { Translation } from '@/platform/translation/types';
import { i18n, initI18n } from '@/ui/i18n/i18n';
import { runTranslationTask } from './runTranslationTask';
import { TextTranslations } from './TextTranslations';
import type { TranslationContent } from './types';

jest.mock('@/api/log/captureError');

/**
 * Ends in the owner id in URL encoding: "me/1" becomes "me%2F1". It has to match the `ownerId` in
 * `openList`.
 */
const PREFERENCES = 'zant.im.translation-preferences.v1:me%2F1';
/**
 * Queues an empty task behind the translations already waiting. Since tasks run in order, its end
 * means that theirs is reached too, and no timers are needed.
 */
const settled = () => runTranslationTask(async () => {});

/**
 * Replaces single methods of the toy. The module is shared, so a later call takes the place of the
 * one made in `beforeEach`.
 */
function install(changes: Partial<Translation> = {}): Translation {
  const native = { ...createToyTranslation(() => false), ...changes };
  setTranslation(native);
  return native;
}

/**
 * Ids follow the position, so `openList('One', 'Two')` holds m0 and m1.
 */
function openList(...texts: readonly string[]) {
  const contents = texts.map(
    (text, index): TranslationContent => ({
      ownerId: 'me/1',
      scopeId: 'chat',
      contentId: `m${index}`,
      text,
    }),
  );
  const host = { ownerId: 'me/1', scopeId: 'chat', contents, isScopeCurrent: () => true };
  const translations = new TextTranslations();
  translations.follow(host);
  // Reads the map directly, without a check for staleness, so an outdated entry stays visible here
  // until it is dropped.
  const stateOf = (id = 'm0') => translations.getState().entries.get(id)?.state;
  return { translations, host, stateOf };
}

beforeAll(() => initI18n());
beforeEach(async () => {
  await i18n.changeLanguage('zh-Hant');
  keyValue.remove(PREFERENCES);
  keyValue.set(PREFERENCES, JSON.stringify({ target: 'zh', wifiOnly: false }));
  jest.mocked(captureError).mockClear();
  install();
});

test('the first translation is into the app’s language, and its settings stay', async () => {
  // With nothing stored, the target comes from the app language: "zh-Hant" has no exact match and
  // falls back to "zh". Wi-Fi only is then on.
  keyValue.remove(PREFERENCES);
  install({ downloadedModels: async () => ['zh'] });
  const { translations, stateOf } = openList('Hello');
  translations.toggle('m0');
  await settled();
  expect(stateOf()).toMatchObject({ phase: 'ready', source: 'en', text: '[zh] Hello' });
  expect(keyValue.get(PREFERENCES)).toBe('{"target":"zh","wifiOnly":true}');
  translations.toggle('m0');
  expect(stateOf()).toBeUndefined();
});

// The last column is the end of the expected message key. Every row must also log exactly one
// error.
test.each<[string, string, Partial<Translation>, string]>([
  ['你好', 'is already in the language', {}, 'sameLanguage'],
  ['x'.repeat(4001), 'is too long', {}, 'tooLong'],
  ['Hello', 'is in no known language', { identify: async () => 'und-x' }, 'chooseSource'],
  ['Hello', 'needs a model that doesn’t come', { prepare: fail }, 'downloadFailed'],
  ['Hello', 'comes back empty', { translate: async () => ' ' }, 'failed'],
  ['Hello', 'meets another module', { capabilities: async () => ({ languages: [] }) }, 'failed'],
])('%.9s… %s', async (text, _name, changes, key) => {
  install(changes);
  const { translations, stateOf } = openList(text);
  translations.toggle('m0');
  await settled();
  expect(stateOf()).toMatchObject({ phase: 'error', errorKey: `messageTranslation.${key}` });
  expect(captureError).toHaveBeenCalledTimes(1);
});

test('broken settings are mended by the next choice', async () => {
  // A number is no language code, so the stored settings can't be read. `apply` brings a complete
  // choice and gets by without them.
  keyValue.set(PREFERENCES, '{"target":7}');
  const { translations, stateOf } = openList('Hello');
  translations.toggle('m0');
  await settled();
  expect(stateOf()?.errorKey).toBe('messageTranslation.settingsFailed');
  translations.apply('m0', { source: 'auto', target: 'vi', wifiOnly: false });
  await settled();
  expect(stateOf()?.text).toBe('[vi] Hello');
  expect(keyValue.get(PREFERENCES)).toBe('{"target":"vi","wifiOnly":false}');
});

// Each change strikes inside `identify`, after the run has begun and before it would translate.
test.each<[string, (list: ReturnType<typeof openList>) => void]>([
  [
    'its message is taken back',
    ({ translations, host }) => translations.follow({ ...host, contents: [] }),
  ],
  [
    'the chat is left',
    ({ translations, host }) => translations.follow({ ...host, isScopeCurrent: () => false }),
  ],
  ['the user changes', () => setImRequestIdentity('other', {} as never)],
])('a translation ends without a word when %s', async (_name, change) => {
  const translate = jest.fn(async () => 'late');
  const list = openList('Hello');
  install({
    translate,
    identify: async () => {
      change(list);
      return 'en';
    },
  });
  list.translations.toggle('m0');
  await settled();
  // A change of user doesn't go through `follow`, so here the entry has to be dropped by hand.
  list.translations.dropStale();
  expect(list.stateOf()).toBeUndefined();
  expect(translate).not.toHaveBeenCalled();
  expect(captureError).not.toHaveBeenCalled();
});

test('two texts are translated one after the other', async () => {
  let running = 0;
  const translate = jest.fn(async (text: string) => {
    running += 1;
    // Gives a second call the chance to overlap; `running` would then be 2 and the check would
    // fail that translation.
    await Promise.resolve();
    expect(running).toBe(1);
    running -= 1;
    return text;
  });
  install({ translate });
  const { translations, stateOf } = openList('One', 'Two');
  translations.toggle('m0');
  translations.toggle('m1');
  await settled();
  expect([stateOf('m0')?.text, stateOf('m1')?.text]).toEqual(['One', 'Two']);
});

/**
 * A function declaration is hoisted, which lets the table above use it while the module loads.
 */
async function fail(): Promise<never> {
  throw new Error('TRANSLATION_WIFI_REQUIRED');
}

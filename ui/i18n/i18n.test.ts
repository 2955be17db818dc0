/*
 * Checks the shared i18n instance together with the tables that are loaded: choice of language,
 * equal placeholders across languages, tables that arrive late, and the translation of texts
 * matched by their wording. The instance and its loaded texts are module state, so initI18n runs
 * before each test to set the starting language again, while a table added by one test stays
 * registered for those after it.
 */
import { APP_LANGUAGES } from '@/config/preferences';
import { addMessages, changeLanguage, displayLang, i18n, initI18n } from './i18n';
import { systemMessages } from './messages/systemMessages';
import { t } from './t';
import {
  translateBusinessNotificationBody,
  translateSystemMessage,
} from './translateSystemMessage';

/**
 * Serves as both input and expected output below, so a change of wording in the table does not
 * break the tests.
 */
const networkError = systemMessages['systemMessages.networkError'];

// Needs no await: initI18n returns nothing and sets i18next up synchronously through `initAsync:
// false`.
beforeEach(initI18n);

test('starts in simplified Chinese and follows the language that is set', async () => {
  expect(t('common.confirm')).toBe('确认');
  await changeLanguage('vi');
  expect(t('updateModal.downloading', { progress: 40 })).toBe('Đang tải 40%');
  // "fr" is no app language, so changeLanguage takes the system language, which this test expects
  // to be zh-Hans, and does not stay on "vi".
  await changeLanguage('fr');
  expect(i18n.language).toBe('zh-Hans');
  // A code without a display name comes back as it was given.
  expect([displayLang('vi'), displayLang('fr')]).toEqual(['Tiếng Việt', 'fr']);
});

test('every text takes the same values in every language', async () => {
  // Visiting a language makes changeLanguage add its bundle if there is none yet; without this the
  // lookups below would find nothing for languages not used so far.
  for (const { key } of APP_LANGUAGES) await changeLanguage(key);
  // The first language is the reference that the others are compared with.
  const [first = {}, ...others] = APP_LANGUAGES.map(({ key }) =>
    i18n.getResourceBundle(key, 'translation'),
  );
  // Sorting lets a translation put its values in another order: "{{b}} {{a}}" and "{{a}} {{b}}"
  // both give "{{a}},{{b}}". Repeats are kept, so a marker used twice in one language must appear
  // twice in the others.
  const markers = (text: string) => (text.match(/{{\w+}}/g) ?? []).sort().join();
  const broken = Object.keys(first).filter((key) =>
    others.some((texts) => markers(texts[key]) !== markers(first[key])),
  );
  // Comparing with an empty list, not a count, makes a failure print the keys at fault.
  expect(broken).toEqual([]);
});

test('a table that is loaded later joins the languages in use', async () => {
  // The switch comes first so that Thai already has a bundle: addMessages writes only into bundles
  // that exist, and this is the path under test.
  await changeLanguage('th');
  addMessages({
    'late.text': { 'zh-Hans': '晚', 'zh-Hant': '晚', en: 'Late', vi: 'Muộn', th: 'สาย' },
  });
  expect(i18n.t('late.text')).toBe('สาย');
});

describe('system messages', () => {
  // A known text is recognised in Chinese or English, even with spaces around it or a closing full
  // stop. Thai readers get the English wording. The last row has other words in front, so it must
  // come back untouched, trailing space included.
  test.each([
    ['en', `  ${networkError['zh-Hans']}。`, networkError.en],
    ['zh-Hant', `${networkError.en}.`, networkError['zh-Hans']],
    ['th', networkError['zh-Hans'], networkError.en],
    ['en', `Sorry: ${networkError.en} `, `Sorry: ${networkError.en} `],
  ])('in %s, %j reads %j', async (language, text, shown) => {
    await changeLanguage(language);
    expect(translateSystemMessage(text)).toBe(shown);
  });

  // A label of 65 characters, one with a space and an empty one are all refused.
  test.each([
    ['A-1', true],
    ['x'.repeat(65), false],
    ['a b', false],
    ['', false],
  ])('the label %j of a notification is kept: %s', async (label, kept) => {
    await changeLanguage('en');
    const body = `${label} · ${networkError['zh-Hans']}`;
    // With a refused label the whole body comes back unchanged, so the part after the dot stays in
    // Chinese as well.
    expect(translateBusinessNotificationBody(body)).toBe(
      kept ? `${label} · ${networkError.en}` : body,
    );
  });
});

/*
 * Drives one translation and reports it as partial changes of state through show. It asks what the
 * phone can do, settles the target and the Wi-Fi rule, then leaves the work to
 * translateReadableText and turns its progress callbacks into phases. The steps share errorKey,
 * source and target, which the catch block reads to pick a message. A run that is no longer
 * current ends without showing an error.
 */
import '@/ui/i18n/messages/messageTranslation';
import { captureError } from '@/api/log/captureError';
import { i18n } from '@/ui/i18n/i18n';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { defaultTranslationLanguage } from './languages';
import { onDeviceTranslation } from './onDeviceTranslation';
import { isTranslationError } from './TranslationError';
import { translateReadableText } from './translateReadableText';
import { readTranslationPreferences, writeTranslationPreferences } from './translationPreferences';
import type { TranslationChoice, TranslationContent, TranslationState } from './types';

interface TranslationRun {
  readonly content: TranslationContent;
  /** What the user has chosen for this text; left out, it is done as the last time. */
  readonly choice?: TranslationChoice;
  readonly isCurrent: () => boolean;
  /** Does nothing once the translation isn't wanted any more. */
  readonly show: (changes: Partial<TranslationState>) => void;
}

/** Translates one text from beginning to end and shows how far it is. It never rejects. */
export async function runTranslation(run: TranslationRun): Promise<void> {
  const { content, choice, isCurrent, show } = run;
  // Names the message for whatever throws next, so it has to be set before the step it belongs to.
  // Stored preferences that can't be parsed give settingsFailed, a failing prepare gives
  // downloadFailed.
  let errorKey: MessageKey = 'messageTranslation.failed';
  let source = '';
  let target = '';
  const fail = (key: MessageKey) => show({ phase: 'error', errorKey: key });

  // Catches its own errors: a failed write adds a warning beside the translation and doesn't reach
  // the outer catch, which would turn it into the error phase.
  const save = (wifiOnly: boolean) => {
    if (!isCurrent()) return;
    try {
      writeTranslationPreferences(content.ownerId, { target, wifiOnly });
    } catch (error) {
      captureError(error, { operation: 'translation_preferences_write' });
      show({ warningKey: 'messageTranslation.settingsSaveFailed' });
    }
  };

  if (!isCurrent()) return;
  try {
    const capabilities = await onDeviceTranslation.capabilities();
    if (!isCurrent()) return;
    show({ capabilities });
    if (capabilities.text !== 'available') {
      fail('messageTranslation.nativeUpdateRequired');
      return;
    }

    const { languages } = capabilities;
    errorKey = 'messageTranslation.settingsFailed';
    const wanted = choice ?? readTranslationPreferences(content.ownerId);
    errorKey = 'messageTranslation.failed';
    // A wanted target counts only if the phone offers it. With 'fr' stored and languages of ['en',
    // 'de'], the default for the app's language is taken instead.
    target =
      languages.find((code) => code === wanted?.target) ??
      defaultTranslationLanguage(i18n.language, languages);
    const wifiOnly = wanted?.wifiOnly ?? true;
    show({ target, wifiOnly });
    if (!target) {
      fail('messageTranslation.chooseTarget');
      return;
    }
    // An explicit choice is stored before the work, so it outlasts a failed translation. Without a
    // choice, the settings are written only after success.
    if (choice) save(wifiOnly);

    // Stands until a download or the translation begins, so a source that can't be identified
    // leads to asking the user for it.
    errorKey = 'messageTranslation.chooseSource';
    const request = { ...content, source: choice?.source ?? 'auto', target };
    const result = await translateReadableText(onDeviceTranslation, request, isCurrent, {
      wifiOnly,
      onIdentified: (language) => {
        source = language;
        show({ source });
      },
      onDownloading: () => {
        errorKey = 'messageTranslation.downloadFailed';
        show({ phase: 'downloading' });
      },
      onTranslating: () => {
        errorKey = 'messageTranslation.failed';
        show({ phase: 'translating' });
      },
    });
    show({ phase: 'ready', source: result.source, text: result.text });
    if (!choice) save(wifiOnly);
  } catch (error) {
    if (!isCurrent() || isTranslationError(error, 'TRANSLATION_STALE')) return;
    captureError(error, { operation: 'on_device_translation' });
    const isTooLong = isTranslationError(error, 'TRANSLATION_INPUT');
    // The source is reported before equal languages are refused, so it is known here: 'en' into
    // 'en' ends as sameLanguage. Both variables start empty, hence the test that source is set;
    // otherwise an early failure would look like equal languages.
    if (source && source === target) fail('messageTranslation.sameLanguage');
    else fail(isTooLong ? 'messageTranslation.tooLong' : errorKey);
  }
}

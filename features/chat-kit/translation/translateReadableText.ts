/*
 * Takes a text through input checks, identification, model download and translation, in that
 * order, using the port it is given. Each answer of the port passes through after, which throws
 * TRANSLATION_STALE once isCurrent says no, so an abandoned request starts no further step. Other
 * refusals carry their own TranslationError codes, and the port's errors pass through.
 */
import { requiredTranslationModels } from './languages';
import type { onDeviceTranslation } from './onDeviceTranslation';
import { TranslationError } from './TranslationError';
import type { TranslationContent } from './types';

interface TranslationRequest extends TranslationContent {
  /** A language, or "auto" to have it found out. */
  readonly source: string;
  readonly target: string;
}

interface TranslationProgress {
  readonly wifiOnly: boolean;
  readonly onIdentified: (source: string) => void;
  readonly onDownloading: () => void;
  readonly onTranslating: () => void;
}

interface TranslatedText {
  readonly source: string;
  readonly target: string;
  readonly text: string;
}

/** A translation is never that many times longer than its text. */
const MAX_GROWTH = 6;

/** Turns one text into its translation, for as long as somebody wants it. */
export async function translateReadableText(
  port: typeof onDeviceTranslation,
  request: TranslationRequest,
  isCurrent: () => boolean,
  progress: TranslationProgress,
): Promise<TranslatedText> {
  const { ownerId, scopeId, contentId, text, target } = request;
  const requireCurrent = () => {
    if (!isCurrent()) throw new TranslationError('TRANSLATION_STALE');
  };
  // The step itself isn't cancelled: a download that has begun is waited for, and only then is the
  // request dropped.
  const after = async <T>(step: Promise<T>): Promise<T> => {
    const result = await step;
    requireCurrent();
    return result;
  };

  requireCurrent();
  const { text: availability, languages, maxTextLength } = await after(port.capabilities());
  if (availability !== 'available') throw new TranslationError('TRANSLATION_UNAVAILABLE');
  // The length is that of the untrimmed text in UTF-16 units. With a limit of 4000, 4000 units
  // pass and 4001 don't; an emoji often takes two or more.
  const isReadable = text.trim() !== '' && text.length <= maxTextLength;
  if (!ownerId || !scopeId || !contentId || !isReadable) {
    throw new TranslationError('TRANSLATION_INPUT');
  }

  const isAuto = request.source === 'auto';
  const source = isAuto ? await after(port.identify(text)) : request.source;
  if (!languages.includes(source) || !languages.includes(target)) {
    throw new TranslationError('TRANSLATION_LANGUAGE');
  }
  // Has to come before the comparison below: the caller needs the source to explain that both
  // languages are the same.
  progress.onIdentified(source);
  if (source === target) throw new TranslationError('TRANSLATION_LANGUAGE');

  const downloaded = await after(port.downloadedModels());
  // With no model missing, neither onDownloading nor prepare is called.
  if (requiredTranslationModels(source, target, downloaded).length > 0) {
    progress.onDownloading();
    await after(port.prepare(source, target, progress.wifiOnly));
  }
  progress.onTranslating();

  const result = await after(port.translate(text, source, target));
  // The bound follows from the port's limit: with 4000, a result of 24,000 units passes and one of
  // 24,001 is refused.
  if (result.trim() === '' || result.length > MAX_GROWTH * maxTextLength) {
    throw new TranslationError('TRANSLATION_RESPONSE');
  }
  return { source, target, text: result };
}

/**
 * Pairs an error with one code from a fixed set, which also serves as its message.
 * `isTranslationError` tests class and code together and is false for any other thrown value.
 */
export type TranslationErrorCode =
  | 'TRANSLATION_UNAVAILABLE'
  | 'TRANSLATION_RESPONSE'
  | 'TRANSLATION_LANGUAGE'
  | 'TRANSLATION_INPUT'
  | 'TRANSLATION_STALE';

export class TranslationError extends Error {
  override readonly name = 'TranslationError';

  constructor(readonly code: TranslationErrorCode) {
    super(code);
  }
}

export function isTranslationError(error: unknown, code: TranslationErrorCode): boolean {
  return error instanceof TranslationError && error.code === code;
}

/*
 * Turns a translation's state into the one line shown for it, and tells whether it is still
 * running.
 */
import type { Translate } from '@/ui/i18n/t';
import type { TranslationState } from './types';

const PHASES = {
  detecting: 'messageTranslation.detecting',
  downloading: 'messageTranslation.downloading',
  translating: 'messageTranslation.translating',
} as const;

/**
 * Any phase but the two final ones counts as running, so a new phase also needs a text in
 * `PHASES`.
 */
export function isTranslating({ phase }: TranslationState): boolean {
  return phase !== 'ready' && phase !== 'error';
}

/** The translation, how far it is, or why there is none. */
export function describeTranslation(state: TranslationState, t: Translate): string {
  const { phase, text = '', errorKey = 'messageTranslation.failed', capabilities } = state;
  if (phase === 'ready') return text;
  // `count` gives the message the length limit, or 0 while the capabilities are unknown.
  if (phase === 'error') return t(errorKey, { count: capabilities?.maxTextLength ?? 0 });
  const isWaitingForWifi = phase === 'downloading' && state.wifiOnly;
  return t(isWaitingForWifi ? 'messageTranslation.downloadingWifi' : PHASES[phase]);
}

/*
 * Connects one TextTranslations object to a list and its settings sheet. Texts are looked up by
 * content id; the entry whose settings are open also fills the sheet. The host is renewed after
 * each commit, and everything is closed with the list.
 */
import { useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { subscribeImRequestIdentity } from '@/im/requests/requestIdentity';
import { TextTranslations, type TranslationHost } from './translation/TextTranslations';
import type { TranslationChoice, TranslationState } from './translation/types';

export type { TranslationState };

/** The translations of a list's texts, each by its content's id. */
export function useTextTranslation(host: TranslationHost) {
  const [translations] = useState(() => new TextTranslations());
  const { entries, openSettings } = useSyncExternalStore(
    translations.subscribe,
    translations.getState,
  );
  useLayoutEffect(() => translations.follow(host));
  useLayoutEffect(() => () => translations.close(), [translations]);
  // A change of the request identity makes the object drop what has become stale.
  useEffect(() => subscribeImRequestIdentity(translations.dropStale), [translations]);

  const shownId = openSettings ?? '';
  const shown = entries.get(shownId);
  return {
    /** Changes with every translation. */
    revision: entries,
    open: (contentId: string) => translations.toggle(contentId),
    close: translations.closeSettings,
    hasTranslation: (contentId: string) => entries.has(contentId),
    inlineProps: (contentId: string) => ({
      state: entries.get(contentId)?.state,
      onRetry: () => translations.retry(contentId),
      onSettings: () => translations.showSettings(contentId),
    }),
    sheetProps: {
      content: shown?.content,
      state: shown?.state,
      // The id is the one from this render, but the question is answered when asked, so the sheet
      // can find out late that its text is gone.
      isCurrent: () => translations.isCurrent(shownId),
      onClose: translations.closeSettings,
      onApply: (choice: TranslationChoice) => translations.apply(shownId, choice),
    },
  };
}

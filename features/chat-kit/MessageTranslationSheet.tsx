/*
 * Holds the translation settings in a bottom sheet that is open exactly while both content and
 * state are given. It keeps the last pair it was given, so that the sheet isn't emptied while it
 * closes.
 */
import '@/ui/i18n/messages/messageTranslation';
import { useState } from 'react';
import { SheetShell } from '@/ui/sheet/SheetShell';
import {
  TranslationSettings,
  type TranslationSettingsProps,
} from './translation/TranslationSettings';
import type { TranslationContent, TranslationState } from './translation/types';

interface MessageTranslationSheetProps extends Omit<TranslationSettingsProps, 'content' | 'state'> {
  /** Nothing while the sheet is closed. */
  content: TranslationContent | undefined;
  state: TranslationState | undefined;
}

/** The settings of one message's translation. */
export function MessageTranslationSheet(props: MessageTranslationSheetProps) {
  const { content, state, ...actions } = props;
  // Still seen while the sheet goes away.
  const [last, setLast] = useState({ content, state });
  const isOpen = content !== undefined && state !== undefined;
  // Setting state while rendering is allowed only under a condition that soon turns false; without
  // the comparison this would loop.
  if (isOpen && (last.content !== content || last.state !== state)) setLast({ content, state });
  // The settings are keyed by scope, content and text, so another message or an edited text starts
  // them afresh, while a new state alone doesn't.
  const shown = isOpen ? { content, state } : last;
  return (
    <SheetShell isOpen={isOpen} onClose={actions.onClose} scrollable={false}>
      {shown.content && shown.state ? (
        <TranslationSettings
          key={`${shown.content.scopeId}:${shown.content.contentId}:${shown.content.text}`}
          content={shown.content}
          state={shown.state}
          {...actions}
        />
      ) : null}
    </SheetShell>
  );
}

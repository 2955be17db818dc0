import type { ImRequestIdentity } from '@/im/requests/requestIdentity';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export interface TranslationCapabilities {
  readonly provider: 'mlkit-on-device' | 'none';
  readonly text: 'available' | 'native_update_required';
  readonly languages: readonly string[];
  /** In UTF-16 units. */
  readonly maxTextLength: number;
}

/** One text that can be translated. */
export interface TranslationContent {
  /** Who reads it. */
  readonly ownerId: string;
  /** Where it stands. */
  readonly scopeId: string;
  readonly contentId: string;
  readonly text: string;
}

/** What a user translates into, and how models reach the phone. */
export interface TranslationPreferences {
  readonly target: string;
  readonly wifiOnly: boolean;
}

export interface TranslationChoice extends TranslationPreferences {
  /** A language, or "auto" to have it found out. */
  readonly source: string;
}

export interface TranslationState {
  readonly phase: 'detecting' | 'downloading' | 'translating' | 'ready' | 'error';
  /** What the text is in; empty until that is known. */
  readonly source: string;
  readonly sourceChoice: string;
  /** Empty until it is settled. */
  readonly target: string;
  readonly wifiOnly: boolean;
  readonly capabilities?: TranslationCapabilities;
  /** Why there is no translation. */
  readonly errorKey?: MessageKey;
  /** What went wrong beside it. */
  readonly warningKey?: MessageKey;
  readonly text?: string;
}

export interface TranslationEntry {
  readonly content: TranslationContent;
  /** Of the moment when the translation began. */
  readonly identity: ImRequestIdentity;
  readonly state: TranslationState;
}

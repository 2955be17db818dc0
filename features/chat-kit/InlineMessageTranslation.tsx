/*
 * Draws the translation of a message beneath its text, from a state that the caller owns. The
 * phase decides on the spinner, the colours and which buttons are offered, while the wording comes
 * from describeTranslation. Retrying and changing settings are left to the caller's callbacks; the
 * one thing remembered here is whether the last copy failed.
 */
import '@/ui/i18n/messages/messageTranslation';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import { useState } from 'react';
import { View } from 'react-native';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { CopyTranslationButton } from './translation/CopyTranslationButton';
import { describeTranslation, isTranslating } from './translation/describeTranslation';
import { InlineButton } from './translation/InlineButton';
import type { TranslationState } from './translation/types';

interface InlineMessageTranslationProps {
  state: TranslationState | undefined;
  onRetry: () => void;
  onSettings: () => void;
  /** Of the text that it stands under. */
  color?: string;
}

/**
 * With this error neither a retry nor a choice of language is offered; only the settings button
 * stays.
 */
const HELPLESS: MessageKey = 'messageTranslation.nativeUpdateRequired';
/** Another language helps here, another try doesn't. */
const LANGUAGE_ERRORS: readonly MessageKey[] = [
  'messageTranslation.chooseSource',
  'messageTranslation.chooseTarget',
  'messageTranslation.sameLanguage',
];

/** A message's translation, right under its text. */
export function InlineMessageTranslation(props: InlineMessageTranslationProps) {
  const { state, onRetry, onSettings, color } = props;
  const t = useT();
  const { warningText } = useBrandTokens();
  const text = useTextTokens();
  // Set by the copy button through onFailedChange, since the warning is drawn below the row and
  // not inside the button.
  const [hasCopyFailed, setCopyFailed] = useState(false);
  // Comes after all hooks, so that a translation can appear or vanish without changing their
  // order.
  if (!state) return null;

  // An error without a key gets the general failure text, which isn't a language error and so
  // leads to a retry.
  const { phase, errorKey = 'messageTranslation.failed', warningKey } = state;
  const textColor = color ?? text.primary;
  // A given colour is thinned to 65 percent, so the small print stays readable on the bubble that
  // the colour was chosen for; the theme's secondary colour might not be.
  const quietColor = color ? rgbaFromHex(color, 0.65) : text.secondary;
  const small = { color: quietColor, fontSize: 11, lineHeight: 16 };
  const isReady = phase === 'ready';
  // Looks at the key alone, whatever the phase, and matters only inside the error branch. There it
  // swaps both the caption and the action: sameLanguage opens the settings, while the general
  // failure calls onRetry.
  const isLanguageWrong = LANGUAGE_ERRORS.includes(errorKey);
  // There is room for one warning, and a failed copy, being the answer to what the user just did,
  // hides the one from the state.
  const warning = hasCopyFailed ? 'messageTranslation.copyFailed' : warningKey;
  return (
    <View
      className="mt-[8px] pt-[8px]"
      style={{ borderTopWidth: 1, borderTopColor: rgbaFromHex(textColor, 0.13) }}
    >
      <View className="flex-row items-center gap-[8px]">
        {isTranslating(state) ? <Spinner size="small" color={quietColor} /> : null}
        <Text
          selectable={isReady}
          aria-live={phase === 'error' ? 'polite' : undefined}
          style={{
            flexShrink: 1,
            color: isReady ? textColor : quietColor,
            fontSize: 13,
            lineHeight: 19,
          }}
        >
          {describeTranslation(state, t)}
        </Text>
      </View>
      <View className="min-h-[28px] flex-row flex-wrap items-center gap-x-[10px]">
        <Text style={[small, { flexShrink: 1 }]}>
          {t(isReady ? 'messageTranslation.attribution' : 'messageTranslation.onDevice')}
        </Text>
        {phase === 'error' && errorKey !== HELPLESS ? (
          <Pressable
            hitSlop={12}
            className="active:opacity-70"
            onPress={isLanguageWrong ? onSettings : onRetry}
          >
            <Text bold style={[small, { color: textColor }]}>
              {t(isLanguageWrong ? 'messageTranslation.selectLanguage' : 'common.retry')}
            </Text>
          </Pressable>
        ) : null}
        {isReady ? (
          <CopyTranslationButton
            text={state.text ?? ''}
            color={quietColor}
            onFailedChange={setCopyFailed}
          />
        ) : null}
        <InlineButton
          icon={SlidersHorizontal}
          label={t('messageTranslation.settings')}
          color={quietColor}
          onPress={onSettings}
        />
      </View>
      {warning ? <Text style={[small, { color: warningText }]}>{t(warning)}</Text> : null}
    </View>
  );
}

/*
 * Shows the translated text, its progress or its error in a card that announces changes politely
 * to screen readers. `describeTranslation` supplies the main line. After an error there is one
 * button, which either opens a language list or tries again.
 */
import Languages from 'lucide-react-native/icons/languages';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { describeTranslation, isTranslating } from './describeTranslation';
import type { LanguageSide } from './LanguagePair';
import type { TranslationState } from './types';

interface ResultCardProps {
  state: TranslationState;
  onOpenLanguages: (side: LanguageSide) => void;
  onRetry: () => void;
}

/** The list that helps with an error. */
const HELPFUL_LISTS: Partial<Record<MessageKey, LanguageSide>> = {
  'messageTranslation.chooseSource': 'source',
  'messageTranslation.chooseTarget': 'target',
  'messageTranslation.sameLanguage': 'target',
  'messageTranslation.settingsFailed': 'target',
};

export function ResultCard({ state, onOpenLanguages, onRetry }: ResultCardProps) {
  // An error without a key counts as the general failure, which has no helpful list and so offers
  // a retry.
  const { phase, errorKey = 'messageTranslation.failed', warningKey } = state;
  const t = useT();
  const { actionSurface, warningText } = useBrandTokens();
  const { muted } = useTextTokens();
  // Until the run ends, the main line is a progress message and can't be selected as text.
  const isWorking = isTranslating(state);
  // 'messageTranslation.sameLanguage' gives 'target', so the button opens the target list.
  // 'messageTranslation.tooLong' gives undefined, so the button retries. The value is worked out
  // in every phase but used only in the error phase.
  const side = HELPFUL_LISTS[errorKey];
  return (
    <View
      className="gap-[8px] rounded-[16px] p-[14px]"
      style={{ backgroundColor: actionSurface }}
      aria-live="polite"
    >
      <View className="flex-row items-center gap-[8px]">
        {isWorking ? <Spinner size="small" /> : <Icon as={Languages} size={16} color={muted} />}
        <Text size="xs" className="text-fg-muted">
          {t('messageTranslation.result')}
        </Text>
      </View>
      <Text selectable={!isWorking}>{describeTranslation(state, t)}</Text>
      <Text size="xs" className="text-fg-muted">
        {t(phase === 'ready' ? 'messageTranslation.attribution' : 'messageTranslation.onDevice')}
      </Text>
      {phase === 'error' ? (
        <AppButton
          variant="ghost"
          intent="neutral"
          size="sm"
          text={t(side ? 'messageTranslation.selectLanguage' : 'common.retry')}
          onPress={() => (side ? onOpenLanguages(side) : onRetry())}
        />
      ) : null}
      {warningKey ? (
        <Text size="xs" style={{ color: warningText }}>
          {t(warningKey)}
        </Text>
      ) : null}
    </View>
  );
}

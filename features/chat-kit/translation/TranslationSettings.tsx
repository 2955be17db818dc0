/*
 * Fills the settings sheet of one translation, either with the overview or, while `side` is set,
 * with a language list. The component keeps only view state: the open side, the header height and
 * whether the models are unfolded. Choices go through `apply`, which completes them from the
 * current state and hands them to `onApply`. The outcome comes back from the parent as a new
 * `state`.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Download from 'lucide-react-native/icons/download';
import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { ToggleSwitch } from '@/ui/rows/ToggleSwitch';
import { SheetScrollView } from '@/ui/sheet/SheetScrollView';
import { getSheetMaxHeight } from '@/ui/sheet/sheetSize';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { isTranslating } from './describeTranslation';
import { LanguageList } from './LanguageList';
import { LanguagePair, type LanguageSide } from './LanguagePair';
import { ModelList } from './ModelList';
import { ResultCard } from './ResultCard';
import { SettingsHeader } from './SettingsHeader';
import type { TranslationChoice, TranslationContent, TranslationState } from './types';

export interface TranslationSettingsProps {
  content: TranslationContent;
  state: TranslationState;
  /** The translation still counts. */
  isCurrent: () => boolean;
  onClose: () => void;
  /** Translates anew. */
  onApply: (choice: TranslationChoice) => void;
}

/**
 * Stands in until the first layout reports the real height.
 */
const HEADER_HEIGHT = 86;
const MIN_BODY_HEIGHT = 120;
const GAPS = 28;

/** How one text is translated; what is chosen here holds for later ones, too. */
export function TranslationSettings(props: TranslationSettingsProps) {
  const { content, state, isCurrent, onClose, onApply } = props;
  const { sourceChoice, target, wifiOnly, capabilities } = state;
  const t = useT();
  const { secondary } = useTextTokens();
  const { top, bottom } = useSafeAreaInsets();
  // The body gets what the header, the bottom inset and the gaps leave of this. A sheet of 700
  // with a header of 86 and an inset of 34 leaves 552; a sheet of 220 would leave 72, so the
  // minimum of 120 applies.
  const sheetHeight = getSheetMaxHeight(useWindowDimensions().height, top);
  const [headerHeight, setHeaderHeight] = useState(HEADER_HEIGHT);
  // null shows the overview. The language pair and the result card both set it, and the back
  // button or a choice clears it.
  const [side, setSide] = useState<LanguageSide | null>(null);
  // `ModelList` is mounted only while unfolded, so its hook doesn't run before the reader asks for
  // the models.
  const [hasModels, setHasModels] = useState(false);
  // False as well while the capabilities are unknown. The language pair, the Wi-Fi switch and the
  // models are then hidden; the original text, the result and the done button remain.
  const isAvailable = capabilities?.text === 'available';

  // The changes are spread last and win over the current state. From auto to "vi", `{ source: 'en'
  // }` becomes "en" to "vi" with the same Wi-Fi setting, and `{}` repeats the choice as it is,
  // which is how a retry works. Flipping the Wi-Fi switch also translates anew. Once the
  // translation no longer counts, calls are ignored.
  const apply = (changes: Partial<TranslationChoice>) => {
    if (isCurrent()) onApply({ source: sourceChoice, target, wifiOnly, ...changes });
  };
  // Without capabilities the source list offers just "auto", and the target list is empty.
  const languages = capabilities?.languages ?? [];
  return (
    <>
      <SettingsHeader
        side={side}
        onBack={() => setSide(null)}
        onClose={onClose}
        onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
      />
      <SheetScrollView
        maxHeight={Math.max(MIN_BODY_HEIGHT, sheetHeight - headerHeight - bottom - GAPS)}
      >
        {side ? (
          <View className="px-[12px]">
            <LanguageList
              languages={side === 'source' ? ['auto', ...languages] : languages}
              selected={side === 'source' ? sourceChoice : target}
              onSelect={(language) => {
                // `side` doubles as the field name, so the values of `LanguageSide` must stay the
                // same as the language fields of `TranslationChoice`.
                apply({ [side]: language });
                // Goes back to the overview, where the result card shows the new run.
                setSide(null);
              }}
            />
          </View>
        ) : (
          <View className="gap-[14px] px-[16px]">
            {isAvailable ? <LanguagePair state={state} onOpen={setSide} /> : null}
            <View className="gap-[4px]">
              <Text size="xs" className="text-fg-muted">
                {t('messageTranslation.original')}
              </Text>
              <Text numberOfLines={3}>{content.text}</Text>
            </View>
            <ResultCard state={state} onOpenLanguages={setSide} onRetry={() => apply({})} />
            {isAvailable ? (
              <View>
                <View className="min-h-[48px] flex-row items-center gap-[12px]">
                  <View className="min-w-0 flex-1">
                    <Text>{t('messageTranslation.wifiOnly')}</Text>
                    <Text size="xs" className="text-fg-muted">
                      {t('messageTranslation.offlineHint')}
                    </Text>
                  </View>
                  <ToggleSwitch
                    value={wifiOnly}
                    accessibilityLabel={t('messageTranslation.wifiOnly')}
                    onValueChange={(isOn) => apply({ wifiOnly: isOn })}
                  />
                </View>
                <Pressable
                  aria-expanded={hasModels}
                  className="min-h-[48px] flex-row items-center gap-[12px] active:opacity-70"
                  onPress={() => setHasModels((isOpen) => !isOpen)}
                >
                  <Icon as={Download} size={18} color={secondary} />
                  <Text className="flex-1">{t('messageTranslation.manageModels')}</Text>
                  <Icon as={hasModels ? ChevronDown : ChevronRight} size={18} color={secondary} />
                </Pressable>
                {hasModels ? (
                  <ModelList isCurrent={isCurrent} isBusy={isTranslating(state)} />
                ) : null}
              </View>
            ) : null}
            <AppButton text={t('common.done')} onPress={onClose} />
          </View>
        )}
      </SheetScrollView>
    </>
  );
}

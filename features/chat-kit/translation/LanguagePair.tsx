/*
 * Shows the source and target language of a translation as two cells with an arrow between them.
 * It only reads the state; a press reports its side through `onOpen`, and the parent decides what
 * to show for it.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { languageName } from './languageName';
import type { TranslationState } from './types';

export type LanguageSide = 'source' | 'target';

interface LanguagePairProps {
  state: TranslationState;
  onOpen: (side: LanguageSide) => void;
}

/** From which language into which one; a press on either changes it. */
export function LanguagePair({ state, onOpen }: LanguagePairProps) {
  // `source` is the language in use and starts out empty, while `sourceChoice` is what the reader
  // picked, either "auto" or a code.
  const { source, sourceChoice, target } = state;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  const { muted } = useTextTokens();
  // With "auto" picked and "en" found, the caption bears the short auto mark and the value names
  // English. Until a source is found, the value itself says auto.
  const auto = sourceChoice === 'auto' ? ` · ${t('messageTranslation.autoShort')}` : '';
  return (
    <View
      className="flex-row items-center rounded-[16px]"
      style={{ backgroundColor: actionSurface }}
    >
      <LanguageCell
        caption={t('messageTranslation.source') + auto}
        value={source ? languageName(source, t) : t('messageTranslation.auto')}
        onPress={() => onOpen('source')}
      />
      <Icon as={ArrowRight} size={16} color={muted} />
      <LanguageCell
        caption={t('messageTranslation.target')}
        value={target ? languageName(target, t) : t('messageTranslation.chooseTarget')}
        onPress={() => onOpen('target')}
      />
    </View>
  );
}

interface LanguageCellProps {
  caption: string;
  value: string;
  onPress: () => void;
}

/**
 * `flex-1` with `min-w-0` keeps both cells equally wide, so a long name wraps to a second line
 * instead of pushing the arrow aside.
 */
function LanguageCell({ caption, value, onPress }: LanguageCellProps) {
  return (
    <Pressable
      className="min-h-[78px] min-w-0 flex-1 justify-center gap-[4px] px-[14px] py-[8px] active:opacity-70"
      onPress={onPress}
    >
      <Text size="xs" className="text-fg-muted">
        {caption}
      </Text>
      <Text bold numberOfLines={2}>
        {value}
      </Text>
    </Pressable>
  );
}

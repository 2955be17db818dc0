/*
 * Lists earlier search entries as chips below a header row that carries a clear button. The
 * component keeps no state: a press on a chip hands that entry to `onChoose`, a press in the
 * header calls `onClear`, and the owner decides what follows. Header and clear button are drawn
 * even when `entries` is empty.
 */
import '@/ui/i18n/messages/messageSearch';
import { ScrollView, View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';

interface SearchHistoryProps {
  /**
   * Must hold no duplicates, because the text itself is the React key of its chip.
   */
  entries: readonly string[];
  onChoose: (entry: string) => void;
  onClear: () => void;
}

/** What the user has looked for before. */
export function SearchHistory({ entries, onChoose, onClear }: SearchHistoryProps) {
  const t = useT();
  // With "handled", a chip takes the first tap while the keyboard is up; the default would spend
  // that tap on closing the keyboard.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerClassName="px-[16px] pb-[24px]">
      <View className="min-h-[44px] flex-row items-center justify-between">
        <Text size="sm" bold className="text-fg-secondary">
          {t('social.messageUpgradeHistory')}
        </Text>
        <Pressable
          className="min-h-[44px] justify-center px-[8px] active:opacity-70"
          onPress={onClear}
        >
          <Text size="sm" className="text-fg-muted">
            {t('social.messageUpgradeClearHistory')}
          </Text>
        </Pressable>
      </View>
      <View className="flex-row flex-wrap gap-x-[8px]">
        {entries.map((entry) => (
          <Pressable
            key={entry}
            accessibilityLabel={entry}
            className="min-h-[44px] max-w-full justify-center active:opacity-70"
            onPress={() => onChoose(entry)}
          >
            <View className="rounded-full bg-brand-action-surface px-[14px] py-[6px]">
              <Text size="sm" numberOfLines={1} className="text-fg-primary">
                {entry}
              </Text>
            </View>
          </Pressable>
        ))}
      </View>
    </ScrollView>
  );
}

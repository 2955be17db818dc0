/*
 * Draws the search field with a button to clear it, a button that asks the directory and, in mode
 * 'all', two chips that narrow whom it is asked for. Text and target come in as props and changes
 * go out through callbacks, so nothing is stored here. Typing merely reports the text; onSearch is
 * called by the keyboard's search key or the button, both under the rule in isDisabled.
 */
import '@/ui/i18n/messages/messageSearch';
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingHome';
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import type { MessageSearchMode } from '@/im/session/contacts/directorySearch';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';

interface NativeImSearchInputProps {
  mode: MessageSearchMode;
  query: string;
  /** Whom the directory is asked for; the chips of mode "all" change it. */
  directoryTarget: MessageSearchMode;
  /** The directory is being asked. */
  loading: boolean;
  onChangeText: (text: string) => void;
  onChangeTarget: (target: MessageSearchMode) => void;
  onSearch: () => void;
}

/**
 * The field counts spaces toward this limit, while MIN_LENGTH is measured on the trimmed text.
 */
const MAX_LENGTH = 64;
/**
 * ' a ' trims to 1 character and can't be searched for; 'ab' has 2 and can.
 */
const MIN_LENGTH = 2;
/**
 * Keyed by target: the chips show these texts, and the search button uses them as its
 * accessibility label while it displays the general one.
 */
const ACTION_KEYS = {
  all: 'social.searchAction',
  friends: 'social.findFriends',
  groups: 'social.findGroups',
} as const;

export function NativeImSearchInput(props: NativeImSearchInputProps) {
  const { mode, query, directoryTarget, loading, onChangeText, onChangeTarget, onSearch } = props;
  const t = useT();
  // At 0, as with blanks alone, the search button and the chips are hidden. The clear button looks
  // at the raw query instead, so blanks can still be cleared.
  const length = query.trim().length;
  // loading counts too, so that a second search can't start while the directory is being asked.
  const isDisabled = loading || length < MIN_LENGTH;
  // Affects just the placeholder; 'friends' shares its text with 'all'.
  const seeksGroups = mode === 'groups' || directoryTarget === 'groups';
  return (
    <Box className="gap-[8px] px-[16px] pb-[8px]">
      <Box className="flex-row items-center gap-[4px]">
        <Input className="min-h-[44px] flex-1 rounded-[22px]">
          <Icon as={Search} size={16} className="ml-[14px] text-fg-muted" />
          <InputField
            value={query}
            maxLength={MAX_LENGTH}
            autoCapitalize="none"
            autoCorrect={false}
            returnKeyType="search"
            submitBehavior="submit"
            accessibilityLabel={t('social.messageUpgradeSearchPlaceholder')}
            placeholder={t(
              seeksGroups
                ? 'social.searchGroupPlaceholder'
                : 'social.messageUpgradeSearchPlaceholder',
            )}
            style={TEXT}
            onChangeText={onChangeText}
            onSubmitEditing={() => {
              // The button's disabled doesn't reach the keyboard's search key, so the rule is
              // checked again here.
              if (!isDisabled) onSearch();
            }}
          />
          {query !== '' ? (
            <Pressable
              accessibilityLabel={t('social.messageUpgradeClearQuery')}
              className="min-h-[44px] w-[44px] items-center justify-center active:opacity-70"
              onPress={() => onChangeText('')}
            >
              <Icon as={X} size={16} className="text-fg-muted" />
            </Pressable>
          ) : null}
        </Input>
        {length > 0 ? (
          <Pressable
            accessibilityLabel={t(ACTION_KEYS[directoryTarget])}
            disabled={isDisabled}
            className="min-h-[44px] justify-center px-[8px] active:opacity-70"
            onPress={onSearch}
          >
            <Text
              size="sm"
              className={cn('font-medium', isDisabled ? 'text-fg-muted' : 'text-brand-accent')}
            >
              {t('social.searchAction')}
            </Text>
          </Pressable>
        ) : null}
      </Box>
      {length > 0 && mode === 'all' ? (
        <Box accessibilityRole="radiogroup" className="flex-row gap-[8px]">
          {CHIPS.map((chip) => {
            // A press on the selected chip returns the target to 'all': with 'friends' selected,
            // 'friends' gives 'all' and 'groups' gives 'groups'. So at most one chip is selected,
            // and none stands for 'all'.
            const isSelected = directoryTarget === chip;
            return (
              <Pressable
                key={chip}
                accessibilityRole="radio"
                aria-checked={isSelected}
                className="min-h-[44px] justify-center active:opacity-70"
                onPress={() => onChangeTarget(isSelected ? 'all' : chip)}
              >
                <Box
                  className={cn(
                    'rounded-full px-[14px] py-[6px]',
                    isSelected ? 'bg-brand-accent/10' : 'bg-brand-action-surface',
                  )}
                >
                  <Text
                    size="sm"
                    className={isSelected ? 'text-brand-accent' : 'text-fg-secondary'}
                  >
                    {t(ACTION_KEYS[chip])}
                  </Text>
                </Box>
              </Pressable>
            );
          })}
        </Box>
      ) : null}
    </Box>
  );
}

/**
 * Can stand below the component because it is read during a render, when the module has already
 * run to its end.
 */
const CHIPS = ['friends', 'groups'] as const;
const TEXT = { fontSize: 12, lineHeight: 18 };

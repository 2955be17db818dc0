/*
 * Draws a sideways list of checkbox chips, one for each followed account, with the chosen ones
 * highlighted. The choice is not held here: a press only reports the uid through onToggle, and the
 * chip changes once the owner passes a new mentioned list.
 */
import { FlashList } from '@shopify/flash-list';
import type { ImMentionTarget } from '@/im/model/social/mentionTarget';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';

interface MentionChipsProps {
  following: readonly ImMentionTarget[];
  /**
   * Uids, matched against socialUid of the entries in following.
   */
  mentioned: readonly string[];
  disabled?: boolean;
  onToggle: (socialUid: string) => void;
}

/** Lets the user choose whom to mention; there may be thousands. */
export function MentionChips({ following, mentioned, disabled, onToggle }: MentionChipsProps) {
  // With nobody to mention the row takes up no space at all.
  if (following.length === 0) return null;
  return (
    <FlashList
      horizontal
      data={following}
      extraData={[mentioned, disabled]}
      keyExtractor={({ socialUid }) => socialUid}
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      renderItem={({ item: { socialUid, name } }) => {
        // Rows read mentioned and disabled from outside their item, which is why both are in
        // extraData; without it a chip could keep its old look after a press.
        const isChosen = mentioned.includes(socialUid);
        return (
          <Pressable
            role="checkbox"
            aria-checked={isChosen}
            disabled={disabled}
            className={cn(
              'mr-[8px] min-h-[44px] justify-center rounded-full border px-[14px] active:opacity-70 disabled:opacity-50',
              isChosen
                ? 'border-brand-accent bg-brand-accent/10'
                : 'border-brand-safety-card-border bg-brand-page-bg',
            )}
            onPress={() => onToggle(socialUid)}
          >
            <Text
              size="sm"
              numberOfLines={1}
              className={isChosen ? 'font-semibold text-brand-accent' : 'text-fg-secondary'}
            >
              {`@${name}`}
            </Text>
          </Pressable>
        );
      }}
    />
  );
}

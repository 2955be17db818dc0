/*
 * Draws the selected people as a wrapping set of chips under a line with their count and the
 * limit. It holds no selection of its own: a press reports the person's `userId`, and the chip
 * goes away when the parent passes a shorter list.
 */
import X from 'lucide-react-native/icons/x';
import { View } from 'react-native';
import { personName } from '@/im/model/personName';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { FollowedUser } from './GroupInvite';

interface InviteSelectionProps {
  selected: readonly FollowedUser[];
  /**
   * Used for the summary text. The limit itself is enforced where people are added.
   */
  limit: number;
  /**
   * Blocks every chip at once, so nobody can be taken out while the invitations are being sent.
   */
  disabled: boolean;
  onRemove: (userId: string) => void;
}

/** Who has been picked so far; a press takes somebody out again. */
export function InviteSelection({ selected, limit, disabled, onRemove }: InviteSelectionProps) {
  const t = useT();
  // Comes after `useT`, because React needs the same hooks in each render, whether or not somebody
  // is selected.
  if (selected.length === 0) return null;
  return (
    <>
      <Text size="sm" className="text-fg-secondary">
        {t('social.groupInviteSelectionSummary', { count: selected.length, limit })}
      </Text>
      <View className="flex-row flex-wrap gap-[8px]">
        {selected.map((user) => {
          // Serves both the chip's text and its accessibility label, which says that a press
          // removes this person.
          const name = personName(user);
          return (
            <Pressable
              key={user.userId}
              accessibilityLabel={t('social.groupInviteRemoveSelection', { name })}
              disabled={disabled}
              className="min-h-[36px] max-w-full flex-row items-center gap-[6px] rounded-full bg-brand-action-surface px-[12px] active:opacity-70 disabled:opacity-50"
              onPress={() => onRemove(user.userId)}
            >
              <Text size="sm" numberOfLines={1} className="shrink text-fg-primary">
                {name}
              </Text>
              <Icon as={X} size={14} className="text-fg-muted" />
            </Pressable>
          );
        })}
      </View>
    </>
  );
}

/*
 * Chooses what stands at the right end of a directory row: controls for moving the topic, a
 * settings button, or a plain arrow. The move controls change no order themselves; they report the
 * topic's id and the wanted index, and show whatever index the props bring next.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import Settings from 'lucide-react-native/icons/settings';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

export interface RowActionsProps {
  topic: GroupTopic;
  ordering: boolean;
  /**
   * Locks all the move controls; the directory list passes its saving flag here.
   */
  orderBusy: boolean;
  canCreateOrder: boolean;
  /** Among the topics that can move; -1 for one that can't. */
  orderIndex: number;
  /**
   * Counts the topics that can move, so valid indexes run from 0 to orderTotal - 1.
   */
  orderTotal: number;
  onEdit: (topic: GroupTopic) => void;
  onSelectPosition: (topicId: string) => void;
  onMoveOrder: (topicId: string, index: number) => void;
}

/** What can be done with a topic beside opening it. */
export function RowActions(props: RowActionsProps) {
  const { topic, ordering, canCreateOrder, orderIndex, onEdit } = props;
  const t = useT();
  const { muted, secondary } = useTextTokens();
  // Has to come before the settings check, or a topic the user operates would show settings in
  // place of its move controls. A topic with index -1 falls through, so even while ordering it
  // shows settings or the arrow.
  if (ordering && canCreateOrder && orderIndex >= 0) return <OrderActions {...props} />;
  // The group's default topic gets no settings button, even for someone who can operate it.
  if (topic.canOperate && !topic.legacyDefault) {
    return (
      <Pressable
        accessibilityLabel={t('groupTopics.edit')}
        className="h-[44px] w-[44px] items-center justify-center active:opacity-65"
        onPress={() => onEdit(topic)}
      >
        <Icon as={Settings} size={18} color={secondary} />
      </Pressable>
    );
  }
  return (
    <Box className="w-[24px] items-center">
      <Icon as={ChevronRight} size={16} color={muted} />
    </Box>
  );
}

function OrderActions(props: RowActionsProps) {
  const { topic, orderBusy, orderIndex, orderTotal, onSelectPosition, onMoveOrder } = props;
  const t = useT();
  const { topicId, title: name } = topic;
  // Takes the target index and not a direction, so one range check serves both buttons. Of 5
  // topics, the one at index 0 has "up" aimed at -1 and the one at index 4 has "down" aimed at 5;
  // both are disabled.
  const step = (label: string, as: IconGlyph, index: number) => (
    <Pressable
      accessibilityLabel={label}
      disabled={orderBusy || index < 0 || index >= orderTotal}
      className="h-[44px] w-[36px] items-center justify-center active:opacity-65 disabled:opacity-30"
      onPress={() => onMoveOrder(topicId, index)}
    >
      <Icon as={as} size={18} />
    </Pressable>
  );
  // The number counts from 1, so index 2 reads 3. Pressing it asks for a place directly, without
  // single steps.
  return (
    <Box className="flex-row items-center">
      <Pressable
        accessibilityLabel={t('channelOrder.moveTo', { name })}
        disabled={orderBusy}
        className="h-[44px] min-w-[36px] items-center justify-center active:opacity-65"
        onPress={() => onSelectPosition(topicId)}
      >
        <Text size="sm" className="font-semibold">
          {orderIndex + 1}
        </Text>
      </Pressable>
      {step(t('channelOrder.moveUp', { name }), ChevronUp, orderIndex - 1)}
      {step(t('channelOrder.moveDown', { name }), ChevronDown, orderIndex + 1)}
    </Box>
  );
}

/*
 * Offers a short row of reactions and a button that asks for the full choice. Marking, disabling
 * and pressing a reaction are left to ReactionCell, which gets the picker's props unchanged.
 */
import Ellipsis from 'lucide-react-native/icons/ellipsis';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ReactionCell, type ReactionPickerProps } from './ReactionCell';
import { QUICK_REACTIONS } from './reactionIds';

/**
 * A cell is a seventh of the row wide, so six leave one seventh for the button, which may shrink
 * below its 44 to fit.
 */
const SHOWN = QUICK_REACTIONS.slice(0, 6);

export function QuickReactions(props: ReactionPickerProps & { onExpand: () => void }) {
  const { onExpand, ...picker } = props;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  return (
    <View className="flex-row items-center">
      {SHOWN.map((id) => (
        <ReactionCell key={id} id={id} {...picker} />
      ))}
      <Pressable
        accessibilityLabel={t('social.messageExpandReactions')}
        className="h-[44px] w-[44px] shrink items-center justify-center rounded-full active:opacity-70"
        style={{ backgroundColor: actionSurface }}
        onPress={onExpand}
      >
        <Icon as={Ellipsis} size={20} />
      </Pressable>
    </View>
  );
}

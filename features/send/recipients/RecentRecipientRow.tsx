import Trash from 'lucide-react-native/icons/trash-2';
import { useRef } from 'react';
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';
import { formatAddress } from '@/ui/format/formatAddress';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { RecipientRow } from './RecipientRow';

interface RecentRecipientRowProps {
  address: string;
  name?: string;
  onSelect: (address: string) => void;
  onDelete: (address: string) => void;
}

/**
 * Swiped to the left, the row uncovers a button that deletes it. The keyboard uncovers it by moving
 * on to it, and a screen reader offers it among the row's own actions.
 */
export function RecentRecipientRow(props: RecentRecipientRowProps) {
  const { address, name, onSelect, onDelete } = props;
  const t = useT();
  const title = name || formatAddress(address, 12, 10);
  const swipeable = useRef<SwipeableMethods>(null);
  const isOpen = useRef(false);
  const noteOpen = () => {
    isOpen.current = true;
  };
  // In a browser the press that closes the row, and the end of a drag, are clicks on it, too.
  const noteClosed = () => {
    setTimeout(() => {
      isOpen.current = false;
    });
  };
  return (
    <Swipeable
      ref={swipeable}
      friction={1.5}
      rightThreshold={72}
      overshootRight={false}
      onSwipeableOpenStartDrag={noteOpen}
      onSwipeableWillOpen={noteOpen}
      onSwipeableWillClose={noteClosed}
      renderRightActions={() => (
        <Pressable
          testID={`delete-recent-${address}`}
          accessibilityLabel={`${t('common.delete')}, ${title}`}
          onFocus={() => swipeable.current?.openRight()}
          onBlur={() => swipeable.current?.close()}
          onPress={() => {
            swipeable.current?.close();
            onDelete(address);
          }}
          className="min-h-[62px] w-[84px] items-center justify-center bg-error-500 active:opacity-80"
        >
          <Icon as={Trash} size={22} color="white" />
        </Pressable>
      )}
    >
      <RecipientRow
        testID={`recent-${address}`}
        title={title}
        address={address}
        onPress={() => {
          if (!isOpen.current) onSelect(address);
        }}
        accessibilityActions={[{ name: 'delete', label: t('common.delete') }]}
        onAccessibilityAction={() => onDelete(address)}
      />
    </Swipeable>
  );
}

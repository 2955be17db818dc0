import '@/ui/i18n/messages/browserSheets';
import { router } from 'expo-router';
import ArrowDownToLine from 'lucide-react-native/icons/arrow-down-to-line';
import ArrowUpFromLine from 'lucide-react-native/icons/arrow-up-from-line';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { MessageKey } from '../i18n/messageKeys';
import { useT } from '../i18n/t';
import { getSheetContentPaddingBottom } from '../sheet/bottomInsets';
import { SheetShell } from '../sheet/SheetShell';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon, type IconGlyph } from '../toolkit/Icon';
import { Pressable } from '../toolkit/Pressable';

export type TabShortcut = 'send' | 'receive' | 'record';

const SHORTCUTS: readonly {
  key: TabShortcut;
  label: MessageKey;
  tip: MessageKey;
  icon: IconGlyph;
  route: string;
}[] = [
  {
    key: 'send',
    label: 'tabShortcut.send',
    tip: 'tabShortcut.sendTip',
    icon: ArrowUpFromLine,
    route: '/select-token?next=/token/send-input-address',
  },
  {
    key: 'receive',
    label: 'tabShortcut.receive',
    tip: 'tabShortcut.receiveTip',
    icon: ArrowDownToLine,
    route: '/receive',
  },
  {
    key: 'record',
    label: 'tabShortcut.record',
    tip: 'tabShortcut.recordTip',
    icon: ReceiptText,
    route: '/record',
  },
];

/** Above the tab bar. */
const LIFT = 48;

interface TabShortcutActionSheetProps {
  isOpen: boolean;
  onClose?: () => void;
  onSelect?: (key: TabShortcut) => void;
}

export function TabShortcutActionSheet(props: TabShortcutActionSheetProps) {
  const { isOpen, onClose = () => {}, onSelect } = props;
  const t = useT();
  const insets = useSafeAreaInsets();
  return (
    <SheetShell
      isOpen={isOpen}
      onClose={onClose}
      respectBottomSafeArea={false}
      sheetStyle={{ bottom: insets.bottom + LIFT }}
      contentStyle={{ paddingBottom: getSheetContentPaddingBottom(insets.bottom) + 16 }}
    >
      <Box className="gap-4 px-[16px]">
        {SHORTCUTS.map(({ key, label, tip, icon, route }) => (
          <Pressable
            key={key}
            testID={`shortcut-${key}`}
            onPress={() => {
              onSelect?.(key);
              onClose();
              router.push(route);
            }}
            className="w-full flex-row items-center gap-[12px] rounded-[16px] bg-brand-action-surface p-[16px] active:opacity-80"
          >
            <Box className="min-w-0 flex-1 gap-[2px]">
              <Text className="text-[17px] font-semibold">{t(label)}</Text>
              <Text size="sm" className="text-fg-muted">
                {t(tip)}
              </Text>
            </Box>
            <Box className="h-[36px] w-[36px] items-center justify-center rounded-full bg-brand-cancel-surface">
              <Icon as={icon} size={20} className="text-brand-primary-border" />
            </Box>
          </Pressable>
        ))}
      </Box>
    </SheetShell>
  );
}

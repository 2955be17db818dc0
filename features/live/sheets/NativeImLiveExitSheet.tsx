/*
 * Asks how to leave a live room: carry on in a small window, exit, or stay. It keeps no state and
 * does nothing itself; each button calls one of the handlers it was given, and cancelling shares
 * its handler with the header and the shell.
 */
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveRoom';
import '@/ui/i18n/messages/liveSheets';
import { View } from 'react-native';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';

interface NativeImLiveExitSheetProps {
  open: boolean;
  /**
   * Disables the three buttons together, so no second choice can be pressed while one is carried
   * out. The header and the shell don't look at it and still call onClose.
   */
  busy: boolean;
  onClose: () => void;
  onMinimize: () => void;
  onExit: () => void;
}

/** The room can go on in a small window, or be left. */
export function NativeImLiveExitSheet(props: NativeImLiveExitSheetProps) {
  const { open, busy, onClose } = props;
  const t = useT();
  return (
    <SheetShell isOpen={open} onClose={onClose}>
      <SheetHeader title={t('social.livePipExitTitle')} onClose={onClose} />
      <View className="gap-[10px] px-[16px] pt-[10px]">
        <Text className="text-fg-secondary">{t('social.livePipExitHint')}</Text>
        <AppButton text={t('social.livePipAction')} disabled={busy} onPress={props.onMinimize} />
        <AppButton
          variant="ghost"
          intent="danger"
          text={t('social.liveExitAction')}
          disabled={busy}
          onPress={props.onExit}
        />
        <AppButton
          variant="ghost"
          intent="neutral"
          text={t('common.cancel')}
          disabled={busy}
          onPress={onClose}
        />
      </View>
    </SheetShell>
  );
}

/*
 * Shows a sheet with one radio row for each audio output on offer. The sheet keeps no choice of
 * its own: a press only reports the output, and the marks follow the selected and pending values
 * handed in. The table of icons and labels is exported, so that the button that opens the sheet
 * can look the same as the matching row.
 */
import Bluetooth from 'lucide-react-native/icons/bluetooth';
import Check from 'lucide-react-native/icons/check';
import Ear from 'lucide-react-native/icons/ear';
import Headphones from 'lucide-react-native/icons/headphones';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { View } from 'react-native';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { CallAudioOutput } from '../call/callState';

interface AudioOutputSheetProps {
  isOpen: boolean;
  /**
   * Shown in this order. The output is also the key of its row, so none may occur twice.
   */
  outputs: readonly CallAudioOutput[];
  /**
   * With null, no row is marked.
   */
  selected: CallAudioOutput | null;
  /**
   * The output being switched to. While it is set, all rows are disabled, so a second choice can't
   * overtake the first.
   */
  pending: CallAudioOutput | null;
  /**
   * Also called for the row that is already selected. It doesn't close the sheet; that is up to
   * the owner.
   */
  onSelect: (output: CallAudioOutput) => void;
  onClose: () => void;
}

/**
 * The Record type asks for an entry for each output, so a new kind of output doesn't compile until
 * it has an icon and a label.
 */
export const OUTPUT_LOOKS: Readonly<
  Record<CallAudioOutput, { readonly icon: IconGlyph; readonly label: MessageKey }>
> = {
  default: { icon: Smartphone, label: 'social.callOutputDefault' },
  speaker: { icon: Volume2, label: 'social.callOutputSpeaker' },
  earpiece: { icon: Ear, label: 'social.callOutputEarpiece' },
  bluetooth: { icon: Bluetooth, label: 'social.callOutputBluetooth' },
  headset: { icon: Headphones, label: 'social.callOutputHeadset' },
};

/** Where the other one is heard. */
export function AudioOutputSheet(props: AudioOutputSheetProps) {
  // With 'speaker' selected and 'bluetooth' pending, the bluetooth row shows the spinner and no
  // row shows the check mark, though speaker is still announced as checked. Once pending is null,
  // the check mark returns to the selected row.
  const { outputs, selected, pending, onSelect } = props;
  const t = useT();
  const { primary } = useTextTokens();
  return (
    <SheetShell isOpen={props.isOpen} onClose={props.onClose}>
      <SheetHeader title={t('social.callAudioOutput')} onClose={props.onClose} />
      <View accessibilityRole="radiogroup" className="px-[12px] pt-[6px]">
        {outputs.map((output) => (
          <Pressable
            key={output}
            accessibilityRole="radio"
            aria-checked={output === selected}
            disabled={pending !== null}
            className="min-h-[52px] flex-row items-center gap-[14px] px-[12px] py-[8px] active:opacity-70"
            onPress={() => onSelect(output)}
          >
            <Icon as={OUTPUT_LOOKS[output].icon} size={22} color={primary} />
            <Text className="flex-1">{t(OUTPUT_LOOKS[output].label)}</Text>
            {output === pending ? <Spinner /> : null}
            {output === selected && pending === null ? (
              <Icon as={Check} size={20} color={primary} />
            ) : null}
          </Pressable>
        ))}
      </View>
    </SheetShell>
  );
}

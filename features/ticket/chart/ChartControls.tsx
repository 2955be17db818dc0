/*
 * Draws a row with switches for the moving averages and the volume, a note on the time zone and
 * icon buttons. It keeps no state of its own: a press reports the wanted value, and the row looks
 * different only once the parent passes it back as a prop. IconButton is exported because
 * FullscreenHeader uses it as well.
 */
import ChevronsRight from 'lucide-react-native/icons/chevrons-right';
import Maximize2 from 'lucide-react-native/icons/maximize-2';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';

interface ChartControlsProps {
  showMA: boolean;
  showVolume: boolean;
  onMAChange: (isShown: boolean) => void;
  onVolumeChange: (isShown: boolean) => void;
  onLatest: () => void;
  /**
   * Without it the button for the full screen is not drawn.
   */
  onExpand?: () => void;
}

export function ChartControls(props: ChartControlsProps) {
  const { showMA, showVolume, onMAChange, onVolumeChange, onLatest, onExpand } = props;
  const t = useT();
  const { muted } = useTicketMarketTheme();
  return (
    <Box className="flex-row items-center gap-[4px]">
      <Toggle label={t('ticketMarket.toggleMA')} isOn={showMA} onChange={onMAChange}>
        MA
      </Toggle>
      <Toggle label={t('ticketMarket.toggleVolume')} isOn={showVolume} onChange={onVolumeChange}>
        {t('ticketMarket.volumeShort')}
      </Toggle>
      <Text size="2xs" className="flex-1 text-center" style={{ color: muted }}>
        {t('ticketMarket.timeZone')}
      </Text>
      <IconButton icon={ChevronsRight} label={t('ticketMarket.latest')} onPress={onLatest} />
      {onExpand ? (
        <IconButton icon={Maximize2} label={t('ticketMarket.fullscreen')} onPress={onExpand} />
      ) : null}
    </Box>
  );
}

interface ToggleProps {
  label: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
  children: string;
}

/**
 * The new value is worked out from the prop: with isOn false a press reports true. A second press
 * before the parent has rendered reports true again. On screen only the colour tells on from off,
 * so aria-checked has to carry it for screen readers.
 */
function Toggle({ label, isOn, onChange, children }: ToggleProps) {
  const { accent, muted } = useTicketMarketTheme();
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityRole="switch"
      aria-checked={isOn}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={() => onChange(!isOn)}
      className="min-h-[32px] min-w-[40px] items-center justify-center px-[6px] active:opacity-80"
    >
      <Text size="xs" className="font-semibold" style={{ color: isOn ? accent : muted }}>
        {children}
      </Text>
    </Pressable>
  );
}

interface IconButtonProps {
  icon: IconGlyph;
  label: string;
  onPress: () => void;
}

/**
 * An icon has no text, so the label is all that a screen reader can announce. The button is 32
 * high, and hitSlop adds 6 above and below, which makes 44 to touch.
 */
export function IconButton({ icon, label, onPress }: IconButtonProps) {
  const { secondary } = useTicketMarketTheme();
  return (
    <Pressable
      accessibilityLabel={label}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      className="h-[32px] w-[40px] items-center justify-center active:opacity-80"
    >
      <Icon as={icon} size="sm" color={secondary} />
    </Pressable>
  );
}

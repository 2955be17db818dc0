/*
 * Shows a small legend that names the colour of rising prices beside an up arrow and that of
 * falling prices beside a down arrow. Two exported variants pass the same green and red to one
 * shared layout in opposite roles. The bare import binds no name, so it matters only for what
 * loading it does.
 */
import '@/ui/i18n/messages/market';
import ArrowDown from 'lucide-react-native/icons/arrow-down';
import ArrowUp from 'lucide-react-native/icons/arrow-up';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';

/**
 * Label key and colour travel as one object, so swapping up and down can't part a colour from its
 * name.
 */
const GREEN = { key: 'market.green', color: '#5FCC5A' } as const;
const RED = { key: 'market.red', color: '#FD4D6E' } as const;

interface UpDownColorInfoProps {
  className?: string;
}

/** Green means up. */
export function CommonUpDownColorInfo({ className }: UpDownColorInfoProps) {
  return <Legend up={GREEN} down={RED} className={className} />;
}

/** Red means up, as on Chinese markets. */
export function ReverseUpDownColorInfo({ className }: UpDownColorInfoProps) {
  return <Legend up={RED} down={GREEN} className={className} />;
}

type MarketColor = typeof GREEN | typeof RED;

function Legend(props: UpDownColorInfoProps & { up: MarketColor; down: MarketColor }) {
  return (
    <Box className={cn('flex-row items-center gap-[12px]', props.className)}>
      <Entry look={props.up} arrow={ArrowUp} />
      <Entry look={props.down} arrow={ArrowDown} />
    </Box>
  );
}

/**
 * The label spells out the colour it is drawn in, so the legend can be read without telling the
 * colours apart.
 */
function Entry({ look, arrow }: { look: MarketColor; arrow: IconGlyph }) {
  const t = useT();
  return (
    <Box className="flex-row items-center gap-[4px]">
      <Text style={{ color: look.color }}>{t(look.key)}</Text>
      <Icon as={arrow} size={18} color={look.color} />
    </Box>
  );
}

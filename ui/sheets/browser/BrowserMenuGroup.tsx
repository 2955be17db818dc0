/*
 * Draws a titled card of tappable rows from a plain list of actions. The group component lays out
 * the heading, the rounded surface and a hairline between neighbours, and spreads each action into
 * a row component. The row derives its colours from the action's tone and hands the tap straight
 * to the action's own callback, so no state is kept here.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { StyleSheet } from 'react-native';
import { Text } from '@/ui/text/Text';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

/**
 * The label is also the React key of the row, so two actions in one group must not share it.
 */
export interface BrowserMenuAction {
  label: string;
  icon: IconGlyph;
  showChevron?: boolean;
  tone?: 'danger';
  onPress: () => void;
}

interface BrowserMenuGroupProps {
  title: string;
  actions: readonly BrowserMenuAction[];
}

export function BrowserMenuGroup({ title, actions }: BrowserMenuGroupProps) {
  const brand = useBrandTokens();
  const border = { borderColor: brand.safetyCardBorder, borderWidth: StyleSheet.hairlineWidth };
  return (
    <Box className="gap-[8px]">
      <Text size="xs" accessibilityRole="header" className="px-[4px] text-fg-muted">
        {title}
      </Text>
      <Box className="overflow-hidden rounded-[16px] bg-brand-action-surface" style={border}>
        {actions.map((action, index) => (
          <Box key={action.label}>
            {index > 0 ? (
              <Box
                className="ml-[58px] bg-brand-safety-card-border"
                style={{ height: StyleSheet.hairlineWidth }}
              />
            ) : null}
            <MenuRow {...action} />
          </Box>
        ))}
      </Box>
    </Box>
  );
}

/**
 * The label starts 58 px from the card's edge: 12 of padding, 34 of icon tile and 12 of gap. The
 * separators in the group use the same 58 px as left margin, so a change to one of these sizes has
 * to be carried over there.
 */
function MenuRow({ label, icon, showChevron = false, tone, onPress }: BrowserMenuAction) {
  const brand = useBrandTokens();
  const text = useTextTokens();
  const isDanger = tone === 'danger';
  // Colours both glyph and label; the chevron stays muted even on a danger row.
  const color = isDanger ? brand.errorAccent : text.primary;
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={onPress}
      className="min-h-[52px] w-full flex-row items-center gap-[12px] px-[12px] py-[6px] active:opacity-70"
    >
      <Box
        className="h-[34px] w-[34px] items-center justify-center rounded-[11px]"
        style={{
          backgroundColor: isDanger ? rgbaFromHex(brand.errorAccent, 0.1) : brand.cancelSurface,
        }}
      >
        <Icon as={icon} size={19} color={color} />
      </Box>
      <Text className="min-w-0 flex-1 text-[15px] font-medium leading-[20px]" style={{ color }}>
        {label}
      </Text>
      {showChevron ? <Icon as={ChevronRight} size={18} className="text-fg-muted" /> : null}
    </Pressable>
  );
}

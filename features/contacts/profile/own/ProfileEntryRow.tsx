/*
 * Draws a pressable row with an icon, a title, an optional badge and a chevron, and leaves what a
 * press does to its caller.
 */
import type { ReactNode } from 'react';
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { SettingsMenuIcon } from '@/ui/page/SettingsMenuIcon';
import { Text } from '@/ui/text/Text';
import type { IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ProfileEntryRowProps {
  icon: IconGlyph;
  title: string;
  /** For screen readers: what waits behind the row. */
  hint?: string;
  /** Before the chevron. */
  badge?: ReactNode;
  onPress: () => void;
}

/** Leads from the user's own page to another one. */
export function ProfileEntryRow({ icon, title, hint, badge, onPress }: ProfileEntryRowProps) {
  // The accessibility label is the title alone, so what a badge tells has to be in the hint if
  // screen reader users are to hear it.
  return (
    <Pressable
      accessibilityLabel={title}
      accessibilityHint={hint}
      className="min-h-[56px] flex-row items-center gap-[12px] px-[14px] py-[10px] active:opacity-70"
      onPress={onPress}
    >
      <SettingsMenuIcon as={icon} />
      <Text bold className="min-w-0 flex-1 text-fg-primary" style={TITLE}>
        {title}
      </Text>
      {badge}
      <SettingsMenuChevron />
    </Pressable>
  );
}

/**
 * May stand below the component, which reads it only when it renders.
 */
const TITLE = { fontSize: 14, lineHeight: 21 };

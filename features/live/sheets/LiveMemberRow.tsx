/*
 * Gives the sheets of a live room their shared building blocks: a row for one person, the button
 * or tag that stands at the row's end, and a line for an error. They hold no state; a sheet passes
 * in what to show and nests the action inside the row as its children.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';

interface LiveMemberRowProps {
  avatar: ReactNode;
  name: string;
  caption?: string;
  /**
   * Colours only the caption, so it has no effect on a row without one.
   */
  isHighlighted?: boolean;
  /** What can be done with them. */
  children?: ReactNode;
}

/** Somebody in a sheet of the room. */
export function LiveMemberRow(props: LiveMemberRowProps) {
  const { accentHighlight } = useBrandTokens();
  return (
    <View className="min-h-[60px] flex-row items-center gap-[12px] border-b border-brand-safety-card-border/40 py-[8px]">
      {props.avatar}
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1}>{props.name}</Text>
        {props.caption ? (
          <Text
            size="xs"
            numberOfLines={1}
            className="text-fg-muted"
            style={props.isHighlighted ? { color: accentHighlight } : null}
          >
            {props.caption}
          </Text>
        ) : null}
      </View>
      {props.children}
    </View>
  );
}

interface MemberActionProps {
  label: string;
  /**
   * Lets a list of equal labels name the person each button is for; without it a screen reader
   * gets the label.
   */
  accessibilityLabel?: string;
  disabled: boolean;
  /**
   * Changes the look and the accessibility state but doesn't stop presses; only disabled does, so
   * a caller sets both for the person at work.
   */
  busy: boolean;
  onPress: () => void;
}

export function MemberAction(props: MemberActionProps) {
  const { label, disabled, busy } = props;
  // With every button of a list disabled, the busy one keeps opacity 1 around its spinner while
  // the others fade to 0.45.
  return (
    <Pressable
      accessibilityLabel={props.accessibilityLabel ?? label}
      accessibilityState={{ disabled, busy }}
      disabled={disabled}
      className="min-h-[44px] min-w-[64px] items-center justify-center rounded-[12px] border border-brand-accent px-[10px] active:opacity-70"
      style={{ opacity: disabled && !busy ? 0.45 : 1 }}
      onPress={props.onPress}
    >
      {busy ? <Spinner /> : <Text size="sm">{label}</Text>}
    </Pressable>
  );
}

/** A word in place of what can't be done. */
export function MemberTag({ label }: { label: string }) {
  return (
    <View className="rounded-[10px] bg-brand-action-surface px-[10px] py-[5px]">
      <Text size="xs">{label}</Text>
    </View>
  );
}

export function SheetError({ error }: { error: string | null }) {
  return error ? (
    <Text role="alert" size="sm" className="text-error-500">
      {error}
    </Text>
  ) : null;
}

/*
 * Lays out a page as a column: the stack header, an optional fixed part, a scroll view that takes
 * the height left over, and an optional fixed foot. Props that the shell doesn't take out for
 * itself go on to the scroll view, `ref` among them.
 */
import type { ReactNode, Ref } from 'react';
import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getScreenBottomActionPaddingBottom } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { SecondPageHeader, type SecondPageHeaderProps } from './SecondPageHeader';

interface SecondPageShellProps extends ScrollViewProps, SecondPageHeaderProps {
  /** Of the scrolling part. */
  ref?: Ref<ScrollView>;
  /** Stands still above the scrolling part. */
  topContent?: ReactNode;
  /** Stands still under the scrolling part. */
  bottomContent?: ReactNode;
}

const PADDING = 16;

/** A page of the settings: title in the stack header, a scrolling body. */
export function SecondPageShell(props: SecondPageShellProps) {
  // `className` is taken out because it styles the outer box; left in `rest` it would land on the
  // scroll view.
  const {
    title,
    headerLeft,
    headerRight,
    topContent,
    bottomContent,
    contentContainerStyle,
    className,
    children,
    ...rest
  } = props;
  const insets = useSafeAreaInsets();
  // With a fixed part below, the body ends above it and 16 points are enough. Without one the body
  // runs to the bottom of the page, so its padding is worked out from the bottom inset.
  const paddingBottom = bottomContent ? PADDING : getScreenBottomActionPaddingBottom(insets.bottom);
  // This bottom padding stands last in the content style and so wins over a `paddingBottom` from
  // the caller.
  return (
    <Box className={cn('flex-1 bg-brand-page-bg', className)}>
      <SecondPageHeader title={title} headerLeft={headerLeft} headerRight={headerRight} />
      {topContent}
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        {...rest}
        style={[styles.body, rest.style]}
        contentContainerStyle={[styles.content, contentContainerStyle, { paddingBottom }]}
      >
        {children}
      </ScrollView>
      {bottomContent}
    </Box>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  content: { paddingHorizontal: PADDING, paddingTop: PADDING },
});

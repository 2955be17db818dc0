/*
 * Stacks a header, an optional fixed part, the content and an optional overlay in a frame that
 * makes room for the keyboard. The content goes into a scroll view, or into a plain filling view
 * if it scrolls by itself. Both ways share one measure for the lower edge, which lists can also
 * ask for themselves.
 */
import type { ReactNode, Ref } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { AboveKeyboard } from '@/ui/toolkit/AboveKeyboard';
import { ImDetailHeader } from '../../messaging-kit/ImDetailHeader';

interface GroupTopicPageProps {
  title: string;
  right?: ReactNode;
  /** Stands still under the header. */
  fixedHeader?: ReactNode;
  /** Floats above the lower edge. */
  overlay?: ReactNode;
  /** False for content that scrolls itself. */
  scroll?: boolean;
  /**
   * Has nothing to point at when scroll is false, as no scroll view is drawn then.
   */
  scrollRef?: Ref<ScrollView>;
  children: ReactNode;
}

const MIN_BOTTOM = 20;

/** The frame of the pages on which a group's topics are managed. */
export function GroupTopicPage(props: GroupTopicPageProps) {
  const { title, right, fixedHeader, overlay, scroll = true, children } = props;
  const { pageBg } = useBrandTokens();
  // Pads the scrolled content and lifts the overlay by the same distance. With scroll off the
  // content gets no padding and must leave this room itself.
  const bottom = useTopicPageBottom();
  return (
    <AboveKeyboard bottomInset={0} style={{ backgroundColor: pageBg }}>
      <ImDetailHeader title={title} right={right} compact />
      {fixedHeader}
      {scroll ? (
        <ScrollView
          ref={props.scrollRef}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, { paddingBottom: bottom }]}
        >
          {children}
        </ScrollView>
      ) : (
        <View style={styles.body}>{children}</View>
      )}
      {overlay ? (
        <View pointerEvents="box-none" style={[styles.overlay, { bottom }]}>
          {overlay}
        </View>
      ) : null}
    </AboveKeyboard>
  );
}

/** What has to stay free below a list. */
export function useTopicPageBottom(): number {
  // The larger of the two counts, not their sum: an inset of 34 gives 34, an inset of 0 gives 20.
  return Math.max(MIN_BOTTOM, useSafeAreaInsets().bottom);
}

const styles = StyleSheet.create({
  body: { flex: 1 },
  content: { paddingHorizontal: 16, gap: 16 },
  overlay: { position: 'absolute', left: 16, right: 16 },
});

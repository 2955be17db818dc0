/*
 * Shows the parts of a page in a scroll view that fills its parent and asks for fresh data when
 * pulled down. The caller owns the refreshing state: a pull only calls `onRefresh`, and the
 * spinner follows `isRefreshing`.
 */
import type { ReactNode, Ref } from 'react';
import { RefreshControl, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { useBrandTokens } from '@/ui/theme/themeContext';

interface TicketScrollPageProps {
  ref?: Ref<ScrollView>;
  sideGap: number;
  /** Between the parts of the page. */
  gap: number;
  isRefreshing: boolean;
  /**
   * The result is dropped with `void`, so a promise that rejects has to be handled by the caller.
   */
  onRefresh: () => unknown;
  children: ReactNode;
}

/** A page that is pulled down to read it anew. */
export function TicketScrollPage(props: TicketScrollPageProps) {
  const { ref, sideGap, gap, isRefreshing, onRefresh, children } = props;
  const { accentHighlight } = useBrandTokens();
  // Goes through `getSystemBottomInset` and gets 24 more: where that gives 34, the last part ends
  // 58 above the edge.
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      ref={ref}
      className="flex-1 bg-brand-page-bg"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        gap,
        paddingHorizontal: sideGap,
        paddingBottom: getSystemBottomInset(bottom) + 24,
      }}
      refreshControl={
        <RefreshControl
          colors={[accentHighlight]}
          tintColor={accentHighlight}
          refreshing={isRefreshing}
          onRefresh={() => void onRefresh()}
        />
      }
    >
      {children}
    </ScrollView>
  );
}

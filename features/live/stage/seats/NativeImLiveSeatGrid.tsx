/*
 * Draws a cell for each seat, taken ones first and free ones after them, either as one row that
 * scrolls sideways or as a grid of four columns that scrolls down. In the grid the first cell
 * reports its measured height, which is kept in state and limits how tall the grid may become.
 * Presses are left to the callbacks of the caller, which the taken cells receive.
 */
import '@/ui/i18n/messages/liveStage';
import { useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import type { LiveSeat } from '../liveSeat';
import { EmptySeatCell, LiveSeatCell } from './LiveSeatCell';

export interface NativeImLiveSeatGridProps {
  /** The host's first. */
  seats: readonly LiveSeat[];
  seatLimit: number;
  localUserId?: string;
  /** The room's. */
  status: string;
  /** One row of small seats. */
  collapsed: boolean;
  maxVisibleRows?: number;
  streamPaused: boolean;
  onRemoveSeat?: (userId: string) => unknown;
  onOpenUser?: (userId: string) => unknown;
}

/**
 * Has to agree with the cell width of 25% in the styles.
 */
const COLUMNS = 4;
const ROW_GAP = 12;
/**
 * Used until the first cell has been measured.
 */
const ROW_HEIGHT = 78;

/** All seats of a room, taken or free. */
export function NativeImLiveSeatGrid(props: NativeImLiveSeatGridProps) {
  const { seats, seatLimit, localUserId, collapsed, maxVisibleRows = 2 } = props;
  const [rowHeight, setRowHeight] = useState(ROW_HEIGHT);
  // People beyond the limit still get a cell. With a limit of 8, 3 seats give 3 taken and 5 free
  // cells, and 10 seats give 10 cells.
  const count = Math.max(seatLimit, seats.length);
  const isLive = props.status === 'live' && !props.streamPaused;
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    // Heights of zero and changes of up to half a unit are ignored, so that rounding in the layout
    // does not cause one render after another.
    if (height > 0 && Math.abs(height - rowHeight) > 0.5) setRowHeight(height);
  };
  // Taken cells are keyed by user, so they keep their state when the order changes; free ones have
  // only their index. Only the first cell is measured, and only in the grid, because the height of
  // a small cell would spoil rowHeight.
  const cells = Array.from({ length: count }, (_, index) => {
    const seat = seats[index];
    return (
      <View
        key={seat?.userId ?? index}
        style={collapsed ? styles.smallCell : styles.cell}
        onLayout={index === 0 && !collapsed ? measure : undefined}
      >
        {seat ? (
          <LiveSeatCell
            seat={seat}
            isOwn={seat.userId === localUserId}
            isLive={isLive}
            collapsed={collapsed}
            onRemoveSeat={props.onRemoveSeat}
            onOpenUser={props.onOpenUser}
          />
        ) : (
          <EmptySeatCell collapsed={collapsed} />
        )}
      </View>
    );
  });
  if (collapsed) {
    return (
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.fixed}
        contentContainerStyle={styles.row}
      >
        {cells}
      </ScrollView>
    );
  }
  // Fewer seats than the visible rows could hold make the grid shorter. For 8 cells, 2 visible
  // rows and a height of 78, maxHeight is 78 * 2 + 12 * 1 + 20 = 188. The 20 is the top and bottom
  // padding of the grid style, 8 + 12, and must change with it.
  const rows = Math.min(maxVisibleRows, Math.ceil(count / COLUMNS));
  return (
    <ScrollView
      nestedScrollEnabled
      showsVerticalScrollIndicator
      persistentScrollbar={count > maxVisibleRows * COLUMNS}
      keyboardShouldPersistTaps="handled"
      style={[styles.fixed, { maxHeight: rowHeight * rows + ROW_GAP * (rows - 1) + 20 }]}
      contentContainerStyle={styles.grid}
    >
      {cells}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  fixed: { flexGrow: 0 },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: ROW_GAP,
    paddingHorizontal: 12,
    paddingTop: 8,
    paddingBottom: 12,
  },
  row: { paddingHorizontal: 12, paddingVertical: 10 },
  cell: { width: '25%' },
  smallCell: { width: 40, minHeight: 40, justifyContent: 'center' },
});

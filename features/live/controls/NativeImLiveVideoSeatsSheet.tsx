/*
 * Puts the full seat grid of a live room into a sheet, under a capacity label that reads the same
 * seats and limit. The grid is kept expanded here, and what happens on a press is left to the
 * caller's handlers. Opening a user leaves the sheet first, while removing one keeps it open.
 */
import '@/ui/i18n/messages/liveControls';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import type { LiveSeat } from '../stage/liveSeat';
import { NativeImLiveSeatCapacityLabel } from '../stage/seats/NativeImLiveSeatCapacityLabel';
import { NativeImLiveSeatGrid } from '../stage/seats/NativeImLiveSeatGrid';

interface NativeImLiveVideoSeatsSheetProps {
  open: boolean;
  seats: readonly LiveSeat[];
  seatLimit: number;
  localUserId?: string;
  status: string;
  streamPaused: boolean;
  onClose: () => unknown;
  onRemoveSeat?: (userId: string) => unknown;
  onOpenUser?: (userId: string) => unknown;
}

/** All seats of a room with pictures. */
export function NativeImLiveVideoSeatsSheet(props: NativeImLiveVideoSeatsSheetProps) {
  const { open, seats, seatLimit, onClose, onOpenUser } = props;
  const t = useT();
  // Drops what onClose returns, so the shell and the header get a handler without a result.
  const close = () => void onClose();
  return (
    <SheetShell isOpen={open} onClose={close} scrollable={false}>
      <SheetHeader title={t('social.liveSeats')} onClose={close} />
      <View className="pt-[8px]">
        <NativeImLiveSeatCapacityLabel seats={seats} seatLimit={seatLimit} showLegacy />
        <NativeImLiveSeatGrid
          seats={seats}
          seatLimit={seatLimit}
          localUserId={props.localUserId}
          status={props.status}
          collapsed={false}
          streamPaused={props.streamPaused}
          onRemoveSeat={props.onRemoveSeat}
          onOpenUser={
            onOpenUser &&
            ((userId) => {
              // Closing comes first, so the caller's close handler has been called before the user
              // is opened; a promise from it isn't awaited. Without onOpenUser the grid gets
              // undefined instead of a handler that would merely close the sheet.
              onClose();
              onOpenUser(userId);
            })
          }
        />
      </View>
    </SheetShell>
  );
}

/*
 * Stacks the seat area of a room from top to bottom: a progress line while a broadcast is
 * starting, the capacity label, the grid of seats, and last what the caller passes as children.
 * The stage keeps starting and children for itself and hands the remaining props on to the grid.
 * The label takes its seats and limit from those same props, so label and grid work from one list.
 */
import '@/ui/i18n/messages/liveStage';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { LiveStart } from '../../room/liveRoomPresentation';
import { NativeImLiveSeatCapacityLabel } from './NativeImLiveSeatCapacityLabel';
import { NativeImLiveSeatGrid, type NativeImLiveSeatGridProps } from './NativeImLiveSeatGrid';

interface NativeImLiveRoomStageProps extends NativeImLiveSeatGridProps {
  /**
   * Null when no start is under way, which leaves out the progress line.
   */
  starting: LiveStart | null;
  children?: ReactNode;
}

/** The seats of a room, with what is happening to its broadcast. */
export function NativeImLiveRoomStage(props: NativeImLiveRoomStageProps) {
  const { starting, children, ...grid } = props;
  return (
    <View className="shrink">
      {starting ? <LiveStartProgress starting={starting} /> : null}
      <NativeImLiveSeatCapacityLabel seats={grid.seats} seatLimit={grid.seatLimit} />
      <NativeImLiveSeatGrid {...grid} />
      {children}
    </View>
  );
}

export function LiveStartProgress({ starting }: { starting: LiveStart }) {
  const t = useT();
  const { mode, phase } = starting;
  const isAudio = phase === 'publishing' && mode === 'audio';
  // Audio has its own wording in one phase only: 'publishing' in mode 'audio' reads
  // social.liveStartPhase_publishingAudio, while the other phases use their own name for both
  // modes. A new phase therefore needs a message under this prefix.
  const key = isAudio ? 'publishingAudio' : phase;
  return (
    <View
      accessibilityLiveRegion="polite"
      className="flex-row items-center justify-center gap-[8px] px-[12px] py-[6px]"
    >
      <Spinner />
      <Text size="sm">{t(`social.liveStartPhase_${key}`)}</Text>
    </View>
  );
}

import '@/ui/i18n/messages/liveStage';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { LiveStart } from '../../room/liveRoomPresentation';
import { NativeImLiveSeatCapacityLabel } from './NativeImLiveSeatCapacityLabel';
import { NativeImLiveSeatGrid, type NativeImLiveSeatGridProps } from './NativeImLiveSeatGrid';

interface NativeImLiveRoomStageProps extends NativeImLiveSeatGridProps {
  starting: LiveStart | null;
  error: string | null;
  onRetry?: () => unknown;
  children?: ReactNode;
}

/** The seats of a room, with what is happening to its broadcast. */
export function NativeImLiveRoomStage(props: NativeImLiveRoomStageProps) {
  const { starting, error, onRetry, children, ...grid } = props;
  const t = useT();
  return (
    <View className="shrink">
      {starting ? <LiveStartProgress starting={starting} /> : null}
      <NativeImLiveSeatCapacityLabel seats={grid.seats} seatLimit={grid.seatLimit} />
      <NativeImLiveSeatGrid {...grid} />
      {error ? (
        <View
          accessibilityLiveRegion="polite"
          className="flex-row items-center gap-[10px] px-[14px] py-[6px]"
        >
          <Text size="sm" role="alert" className="flex-1 text-error-500">
            {error}
          </Text>
          {onRetry ? (
            <Pressable
              className="min-h-[40px] flex-row items-center gap-[5px] px-[8px] active:opacity-70"
              onPress={() => onRetry()}
            >
              <Icon as={RotateCcw} size={15} />
              <Text size="sm">{t('social.liveRetry')}</Text>
            </Pressable>
          ) : null}
        </View>
      ) : null}
      {children}
    </View>
  );
}

export function LiveStartProgress({ starting }: { starting: LiveStart }) {
  const t = useT();
  const { mode, phase } = starting;
  const isAudio = phase === 'publishing' && mode === 'audio';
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

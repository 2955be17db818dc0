/*
 * Lets the user raise and lower the number of presenters, guests and cameras in the sample room,
 * one at a time. The values come from the sample and each press sends a step of 1 or -1 back to
 * it, so the buttons keep no count themselves. The camera row appears in video mode only, and its
 * upper bound moves with the number of people seated.
 */
import { View } from 'react-native';
import {
  LIVE_GUEST_SEAT_LIMIT,
  LIVE_PRESENTER_LIMIT,
  LIVE_VIDEO_TRACK_LIMIT,
} from '@/im/rtc/media/liveLimits';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { SampleRoom } from './useSampleRoom';

/** How many sit in the sample room, and how many show a picture. */
export function Steppers({ sample }: { sample: SampleRoom }) {
  // The cap is the smaller of the track limit and the seats. With three people seated and all
  // cameras on, the row reads 3/8 and its plus button is already disabled.
  const { presenters, guests, cameras, cameraCap, isVideo } = sample;
  return (
    <View className="flex-row flex-wrap gap-[12px]">
      <Stepper
        label="主持人"
        value={presenters}
        min={1}
        max={LIVE_PRESENTER_LIMIT}
        onChange={sample.stepPresenters}
      />
      <Stepper
        label="连麦者"
        value={guests}
        min={0}
        max={LIVE_GUEST_SEAT_LIMIT}
        onChange={sample.stepGuests}
      />
      {isVideo ? (
        <Stepper
          label="视频"
          value={cameras}
          min={0}
          max={cameraCap}
          shown={`${cameras}/${LIVE_VIDEO_TRACK_LIMIT}`}
          onChange={sample.stepCameras}
        />
      ) : null}
    </View>
  );
}

interface StepperProps {
  label: string;
  value: number;
  min: number;
  max: number;
  /**
   * Replaces the value on screen only; the bounds are still checked against value.
   */
  shown?: string;
  /**
   * Receives the step and not the new value, so the owner does the adding and the clamping.
   */
  onChange: (step: 1 | -1) => void;
}

/**
 * The ends are found by equality, so value must stay within min and max; outside them both buttons
 * would remain active.
 */
function Stepper({ label, value, min, max, shown, onChange }: StepperProps) {
  return (
    <View className="flex-row items-center gap-[6px]">
      <Text size="xs">{label}</Text>
      <StepButton
        label={`减少${label}`}
        sign="−"
        disabled={value === min}
        onPress={() => onChange(-1)}
      />
      <Text size="sm" bold>
        {shown ?? value}
      </Text>
      <StepButton
        label={`增加${label}`}
        sign="+"
        disabled={value === max}
        onPress={() => onChange(1)}
      />
    </View>
  );
}

interface StepButtonProps {
  /**
   * Read out by screen readers, because a bare sign does not tell which count it changes.
   */
  label: string;
  sign: string;
  disabled: boolean;
  onPress: () => void;
}

function StepButton({ label, sign, disabled, onPress }: StepButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      className="h-[32px] w-[32px] items-center justify-center rounded-[8px] bg-brand-action-surface disabled:opacity-50"
      onPress={onPress}
    >
      <Text bold>{sign}</Text>
    </Pressable>
  );
}

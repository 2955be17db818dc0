/*
 * Offers zooming, turning and resetting of the crop as buttons, beside the gestures on the photo.
 * Zoom and rotation are read live from the framing's store, while the crop that results from them
 * comes in as a prop. A press only calls the framing; the new state then decides which buttons are
 * still open.
 */
import Minus from 'lucide-react-native/icons/minus';
import Plus from 'lucide-react-native/icons/plus';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { useStore } from 'zustand';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardTextAction } from '../kit/UCardTextAction';
import {
  initialUCardBackgroundRotation,
  resolveUCardBackgroundCrop,
  type UCardBackgroundCrop,
} from '../records/backgroundImage';
import { type CropFraming, maximumZoom } from './createCropFraming';
import type { UCardBackgroundSource } from './pickBackground';

interface CropToolbarProps {
  photo: UCardBackgroundSource;
  crop: UCardBackgroundCrop;
  framing: CropFraming;
  isEnabled: boolean;
}

export function CropToolbar({ photo, crop, framing, isEnabled }: CropToolbarProps) {
  const t = useT();
  const { framing: held, rotation, isTooSmallToTurn } = useStore(framing.store);
  // With nothing held, the zoom counts as 1. The buttons compare the exact number and the label a
  // rounded one: 1.004 reads as 100% and can still be zoomed out.
  const zoom = held?.zoom ?? 1;
  const first = initialUCardBackgroundRotation(photo.width, photo.height);
  // Passing null for the framing gives the crop that the photo has before anybody touches it.
  const start = resolveUCardBackgroundCrop(photo.width, photo.height, null, first);
  // Zoom and rotation alone don't tell: a crop dragged along the photo's longer side can still
  // have zoom 1 and the first rotation, and only its origin gives it away. Reset also stays open
  // at the start while `isTooSmallToTurn` is set.
  const isAtStart =
    rotation === first &&
    zoom === 1 &&
    crop.originX === start.originX &&
    crop.originY === start.originY;
  return (
    <Box className="flex-row flex-wrap items-center justify-center gap-[8px]">
      <ZoomButton
        icon={Minus}
        label={t('ucard.design.cropZoomOut')}
        disabled={!isEnabled || zoom <= 1}
        onPress={() => framing.zoom('out')}
      />
      <Text
        className="min-w-[48px] text-center text-[14px] text-fg-primary"
        style={{ fontVariant: ['tabular-nums'] }}
      >
        {Math.round(zoom * 100)}%
      </Text>
      <ZoomButton
        icon={Plus}
        label={t('ucard.design.cropZoomIn')}
        disabled={!isEnabled || zoom >= maximumZoom(photo, rotation)}
        onPress={() => framing.zoom('in')}
      />
      <UCardTextAction
        label={t('ucard.design.cropRotate')}
        icon={RotateCw}
        disabled={!isEnabled}
        onPress={framing.turn}
      />
      <UCardTextAction
        label={t('ucard.design.cropReset')}
        icon={RotateCcw}
        disabled={!isEnabled || (isAtStart && !isTooSmallToTurn)}
        onPress={framing.reset}
      />
    </Box>
  );
}

interface ZoomButtonProps {
  icon: IconGlyph;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * Shows nothing but an icon, so the label is all that a screen reader has to go by.
 */
function ZoomButton({ icon, label, disabled, onPress }: ZoomButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      className="h-[44px] w-[44px] items-center justify-center rounded-[12px] bg-brand-cancel-surface active:opacity-70"
      style={disabled ? { opacity: 0.45 } : undefined}
    >
      <Icon as={icon} size="lg" className="text-brand-accent" />
    </Pressable>
  );
}

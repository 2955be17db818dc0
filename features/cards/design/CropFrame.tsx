/*
 * Shows the photo under a frame of the card's shape and hands finger movements on to the framing.
 * The frame first reports its laid-out width; once that comes back as a prop, the photo is drawn,
 * scaled and shifted so that the crop fills the frame. Gestures change nothing here themselves:
 * they are passed on with the frame's width, and the result is expected back as a new `crop`.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useT } from '@/ui/i18n/t';
import { useBrandTokens } from '@/ui/theme/themeContext';
import {
  rotatedUCardBackgroundDimensions,
  UCARD_BACKGROUND_ASPECT_RATIO,
  type UCardBackgroundCrop,
} from '../records/backgroundImage';
import type { CropFraming } from './createCropFraming';
import { type CropFingers, createCropFingers } from './cropFingers';
import type { UCardBackgroundSource } from './pickBackground';

export type PhotoState = 'loading' | 'loaded' | 'failed';

interface CropFrameProps {
  photo: UCardBackgroundSource;
  crop: UCardBackgroundCrop;
  framing: CropFraming;
  isEnabled: boolean;
  /** In points; 0 until the frame has been laid out. */
  width: number;
  /**
   * The caller has to give this back as `width`, or no photo is ever drawn.
   */
  onWidth: (width: number) => void;
  onPhotoState: (state: PhotoState) => void;
}

/** The card's outline over the photo, which moves by one finger and grows by two. */
export function CropFrame(props: CropFrameProps) {
  const { photo, crop, width, onPhotoState } = props;
  const t = useT();
  const brand = useBrandTokens();
  // Kept across renders, as each render builds new gesture objects while a drag or pinch may be
  // under way. It holds on to the first `framing`, so another one needs a new mount.
  const [fingers] = useState(() => createCropFingers(props.framing));
  const gesture = createGestures(fingers, props.isEnabled, width);
  return (
    <GestureDetector gesture={gesture}>
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={t('ucard.design.cropFrame')}
        onLayout={({ nativeEvent }) => props.onWidth(nativeEvent.layout.width)}
        style={[styles.frame, { borderColor: brand.primaryBorder }]}
      >
        {width > 0 ? (
          <Image
            source={{ uri: photo.uri }}
            cachePolicy="none"
            contentFit="fill"
            onLoad={() => onPhotoState('loaded')}
            onError={() => onPhotoState('failed')}
            style={placePhoto(photo, crop, width)}
          />
        ) : null}
        <View pointerEvents="none" style={[styles.guides, styles.columns]} />
        <View pointerEvents="none" style={[styles.guides, styles.rows]} />
      </View>
    </GestureDetector>
  );
}

/** So that the crop fills the frame; the photo turns about its own middle. */
function placePhoto(photo: UCardBackgroundSource, crop: UCardBackgroundCrop, frameWidth: number) {
  // A frame 350 points wide over a crop 1400 pixels wide gives 0.25 points per pixel.
  const pointsPerPixel = frameWidth / crop.width;
  const turned = rotatedUCardBackgroundDimensions(photo.width, photo.height, crop.rotation);
  // The rotation is a transform and leaves the layout box unturned, so the offsets are those of
  // the unturned box. If a photo of 4000 by 3000 measures 3000 by 4000 when turned, its box starts
  // at (3000 - 4000) / 2 = -500 pixels across and 500 down, before the crop's origin is taken off.
  return {
    position: 'absolute' as const,
    width: photo.width * pointsPerPixel,
    height: photo.height * pointsPerPixel,
    left: ((turned.width - photo.width) / 2 - crop.originX) * pointsPerPixel,
    top: ((turned.height - photo.height) / 2 - crop.originY) * pointsPerPixel,
    transform: [{ rotate: `${crop.rotation}deg` }],
  };
}

function createGestures(fingers: CropFingers, isEnabled: boolean, frameWidth: number) {
  const drag = Gesture.Pan()
    .runOnJS(true)
    .enabled(isEnabled)
    .minDistance(2)
    .averageTouches(true)
    .onUpdate(({ numberOfPointers, translationX: x, translationY: y }) =>
      fingers.drag(frameWidth, numberOfPointers, { x, y }),
    )
    .onFinalize(fingers.endDrag);
  // `onFinalize` also runs for a gesture that failed before it became active, so `endPinch` and
  // `endDrag` may come without a start or an update.
  const pinch = Gesture.Pinch()
    .runOnJS(true)
    .enabled(isEnabled)
    .onStart(({ focalX: x, focalY: y, scale }) => fingers.startPinch(frameWidth, { x, y }, scale))
    .onUpdate(({ focalX: x, focalY: y, scale }) => fingers.pinch({ x, y }, scale))
    .onFinalize(fingers.endPinch);
  // Otherwise the first gesture to be recognised would cancel the other, and a second finger
  // couldn't turn a drag into a pinch.
  return Gesture.Simultaneous(drag, pinch);
}

const styles = StyleSheet.create({
  frame: {
    width: '100%',
    aspectRatio: UCARD_BACKGROUND_ASPECT_RATIO,
    borderWidth: 1,
    borderRadius: 14,
    overflow: 'hidden',
  },
  guides: { position: 'absolute', borderColor: '#ffffff55' },
  columns: {
    left: '33.33%',
    right: '33.33%',
    top: 0,
    bottom: 0,
    borderLeftWidth: 1,
    borderRightWidth: 1,
  },
  rows: {
    top: '33.33%',
    bottom: '33.33%',
    left: 0,
    right: 0,
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
});

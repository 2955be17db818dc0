/*
 * Draws one picture as large as the frame allows and lets gestures move it. The frame's size comes
 * from layout and the picture's own size from loading; out of both comes the fitted size, which
 * sizes the animated box and gives useImageZoom its bounds. Loading and failing are passed on to
 * the parent, which decides what to show instead. The uri first goes through useLoadableAddress,
 * and until that gives an address the box stays empty.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { captureError } from '@/api/log/captureError';
import { useLoadableAddress } from '@/platform/files/useLoadableAddress';
import { useT } from '@/ui/i18n/t';
import { type Size, useImageZoom } from './useImageZoom';

interface NativeImZoomableImageProps {
  uri: string;
  cacheKey?: string;
  onLoad: () => void;
  onError: () => void;
}

/** A picture that fills its parent as far as its shape allows, to be zoomed and moved. */
export function NativeImZoomableImage(props: NativeImZoomableImageProps) {
  const { uri, cacheKey, onLoad, onError } = props;
  const t = useT();
  const [viewport, setViewport] = useState<Size>({ width: 0, height: 0 });
  // Until the picture has loaded it counts as 1 by 1, which keeps the divisions below from
  // dividing by zero and gives the image a square to load in.
  const [natural, setNatural] = useState<Size>({ width: 1, height: 1 });
  // The smaller ratio wins, so neither side sticks out: a 1000 by 500 picture in a 400 by 800
  // frame gives min(0.4, 1.6) = 0.4, hence 400 by 200.
  const ratio = Math.min(viewport.width / natural.width, viewport.height / natural.height);
  const fitted = { width: natural.width * ratio, height: natural.height * ratio };
  const zoom = useImageZoom(viewport, fitted);
  const address = useLoadableAddress(uri);
  return (
    <GestureDetector gesture={zoom.gesture}>
      <View
        accessible
        accessibilityRole="image"
        accessibilityLabel={t('social.messageImageTitle')}
        accessibilityHint={t('social.messageImageZoomHint')}
        accessibilityActions={[{ name: 'activate' }]}
        onAccessibilityAction={zoom.toggle}
        onLayout={({ nativeEvent }) => setViewport(nativeEvent.layout)}
        style={styles.viewport}
      >
        <Animated.View style={[fitted, zoom.style]}>
          {address ? (
            // With "fill" nothing is scaled down but what the phone couldn't draw at all.
            <Image
              source={{ uri: address, cacheKey }}
              contentFit="fill"
              cachePolicy="memory-disk"
              style={StyleSheet.absoluteFill}
              onLoad={({ source }) => {
                const { width, height } = source;
                // Should both sides come as 0, the ratio would be Infinity and the fitted size
                // NaN; 1 is the least allowed.
                setNatural({ width: Math.max(1, width), height: Math.max(1, height) });
                onLoad();
              }}
              onError={({ error }) => {
                captureError(new Error(error), { operation: 'native_im_image_preview' });
                onError();
              }}
            />
          ) : null}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  viewport: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});

/*
 * Draws a scanner viewfinder: the live camera at the back and, over it, a square of four corner
 * marks, a hint and a torch button. The caller owns the camera state; the torch button calls its
 * toggleTorch, and the new isTorchOn comes back to both the camera and the icon. Codes and camera
 * errors go straight to the caller's callbacks. While isCameraOn is false the camera isn't mounted
 * at all, but the black background and the overlay stay.
 */
import '@/ui/i18n/messages/messagingScanner';
import Flashlight from 'lucide-react-native/icons/flashlight';
import FlashlightOff from 'lucide-react-native/icons/flashlight-off';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CameraView } from '@/platform/camera/CameraView';
import type { ScannedCode } from '@/platform/camera/types';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { ScanCamera } from '../../scan/useScanCamera';

interface ScannerCameraProps {
  camera: ScanCamera;
  onScan: (code: ScannedCode) => void;
  onError: () => void;
}

const WHITE = '#FFFFFF';
/**
 * Longest side of the square, for large windows.
 */
const MAX_SIDE = 272;
const MIN_SIDE = 120;

/** Black in every theme, as a viewfinder is. */
export function ScannerCamera({ camera, onScan, onError }: ScannerCameraProps) {
  const { isCameraOn, isTorchOn, toggleTorch } = camera;
  const t = useT();
  const { width } = useWindowDimensions();
  // Serves the first draw, until onLayout reports the viewport's real height.
  const [height, setHeight] = useState(400);
  // Leaves 80 across for the margins and 160 down for the hint and torch. At a width of 390 and
  // the first height of 400 this gives min(310, 240, 272) = 240; at a height of 600 it gives 272.
  // MIN_SIDE is applied last and so wins: a viewport 220 high would leave only 60, but gets 120.
  const side = Math.max(MIN_SIDE, Math.min(width - 80, height - 160, MAX_SIDE));
  return (
    <View
      style={styles.viewport}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      {isCameraOn ? (
        <CameraView
          torch={isTorchOn}
          style={StyleSheet.absoluteFill}
          onScan={onScan}
          onError={onError}
        />
      ) : null}
      <View style={[StyleSheet.absoluteFill, styles.overlay]}>
        <View style={{ width: side, height: side }}>
          <View style={[styles.corner, styles.topLeft]} />
          <View style={[styles.corner, styles.topRight]} />
          <View style={[styles.corner, styles.bottomLeft]} />
          <View style={[styles.corner, styles.bottomRight]} />
        </View>
        <Text className="px-[24px] text-center" style={{ color: WHITE }}>
          {t('social.qrScanHint')}
        </Text>
        <Pressable
          accessibilityLabel={t('social.qrFlashlight')}
          aria-selected={isTorchOn}
          style={styles.torch}
          onPress={toggleTorch}
        >
          <Icon as={isTorchOn ? Flashlight : FlashlightOff} size={22} color={WHITE} />
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  viewport: { flex: 1, minHeight: 220, backgroundColor: '#000000' },
  overlay: { alignItems: 'center', justifyContent: 'center', gap: 14, pointerEvents: 'box-none' },
  corner: { position: 'absolute', width: 24, height: 24, borderColor: WHITE },
  topLeft: { top: 0, left: 0, borderTopWidth: 3, borderLeftWidth: 3 },
  topRight: { top: 0, right: 0, borderTopWidth: 3, borderRightWidth: 3 },
  bottomLeft: { bottom: 0, left: 0, borderBottomWidth: 3, borderLeftWidth: 3 },
  bottomRight: { bottom: 0, right: 0, borderBottomWidth: 3, borderRightWidth: 3 },
  torch: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.5)',
  },
});

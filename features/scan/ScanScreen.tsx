/*
 * Shows the camera behind a dimmed frame and lets one QR code lead to another page. useScanCamera
 * decides when the camera runs, holds the torch and reports a refusal, which opens the settings
 * dialog. Its isActive flag goes to useQrScan, so codes are taken only while the screen is focused
 * and the app is in the foreground. CameraView hands its codes to scan, and a text that leads
 * nowhere brings up the warning below the hints.
 */
import '@/ui/i18n/messages/scan';
import { StatusBar } from 'expo-status-bar';
import Flashlight from 'lucide-react-native/icons/flashlight';
import FlashlightOff from 'lucide-react-native/icons/flashlight-off';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CameraView } from '@/platform/camera/CameraView';
import { PermissionSettingsAlert } from '@/ui/dialogs/PermissionSettingsAlert';
import { useT } from '@/ui/i18n/t';
import { HeaderBackButton } from '@/ui/rows/HeaderBackButton';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ScanFrame, useScanFrame } from './session/ScanFrame';
import { useQrScan } from './session/useQrScan';
import { useScanCamera } from './useScanCamera';

const WHITE = '#FFFFFF';
/**
 * The names under which errors are logged: the first for reading the permission again on return to
 * the app, the second for asking the user.
 */
const OPERATIONS = {
  read: 'wallet_qr_camera_permission',
  request: 'wallet_qr_camera_permission_request',
};

/** Reads one QR code. The page is black in every theme, as a viewfinder is. */
export function ScanScreen() {
  const t = useT();
  const insets = useSafeAreaInsets();
  // The same measurements as ScanFrame uses, so the hints follow the frame in any window. In a
  // window of 400 by 800 the frame starts at 150 and is 260 high, which puts the hints at 150 +
  // 260 + 30 = 440.
  const frame = useScanFrame();
  const [needsSettings, setNeedsSettings] = useState(false);
  const camera = useScanCamera({
    operations: OPERATIONS,
    // Also runs when reading or requesting the permission fails, not just on a plain refusal.
    onRefused: () => setNeedsSettings(true),
  });
  // This takes isActive rather than isCameraOn: without permission no camera view is mounted, so
  // no code arrives anyway.
  const { isInvalid, scan } = useQrScan(camera.isActive);
  // The order of the children is the order of the layers. The camera comes first and lies at the
  // bottom; the frame, the header and the hints are drawn over it. Unmounting the camera view is
  // what stops the camera.
  return (
    <View style={styles.page}>
      <StatusBar hidden />
      {camera.isCameraOn ? (
        <CameraView onScan={scan} torch={camera.isTorchOn} style={StyleSheet.absoluteFill} />
      ) : null}
      <ScanFrame />
      <View style={[styles.header, { paddingTop: insets.top, height: insets.top + 48 }]}>
        <HeaderBackButton iconColor={WHITE} style={{ marginLeft: 0 }} />
        <Text
          accessibilityRole="header"
          className="text-[18px] font-semibold"
          style={[styles.title, { color: WHITE }]}
        >
          {t('scan.title')}
        </Text>
        <View style={{ width: 48 }} />
      </View>
      <View style={[styles.hints, { top: frame.top + frame.side + 30 }]}>
        <Pressable
          accessibilityLabel={t('scan.torch')}
          aria-checked={camera.isTorchOn}
          accessibilityRole="switch"
          onPress={camera.toggleTorch}
          className="h-[56px] w-[56px] items-center justify-center rounded-full bg-white/20 active:opacity-70"
        >
          <Icon as={camera.isTorchOn ? Flashlight : FlashlightOff} size={24} color={WHITE} />
        </Pressable>
        <Text className="text-center" style={{ color: WHITE }}>
          {t('scan.tips')}
        </Text>
        {isInvalid ? (
          <Text accessibilityRole="alert" className="text-center text-warning-500">
            {t('social.qrInvalid')}
          </Text>
        ) : null}
      </View>
      <PermissionSettingsAlert
        isOpen={needsSettings}
        onClose={() => setNeedsSettings(false)}
        message={t('scan.cameraPermissionSettings')}
      />
    </View>
  );
}

/**
 * The header and the hints are positioned absolutely, so neither moves the other when the warning
 * appears.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000' },
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 8,
  },
  title: { flex: 1, textAlign: 'center' },
  hints: { position: 'absolute', left: 24, right: 24, alignItems: 'center', gap: 16 },
});

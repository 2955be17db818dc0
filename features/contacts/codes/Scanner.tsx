/*
 * Shows one of several views in the scanning area, above two actions that stay in place: picking a
 * picture and showing the user's own code. `useNativeImQrScanner` supplies the scan state,
 * `useScanCamera` the permission, and `isBroken` remembers locally that an allowed camera failed
 * to start. Codes flow from `ScannerCamera` into `scan`, and the resulting `busy` or `error`
 * replaces the camera view until the scanner is ready again.
 */
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingScanner';
import '@/ui/i18n/messages/scan';
import { router } from 'expo-router';
import ImageIcon from 'lucide-react-native/icons/image';
import QrCode from 'lucide-react-native/icons/qr-code';
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { cn } from '@/ui/toolkit/cn';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { useScanCamera } from '../../scan/useScanCamera';
import { CameraAccess } from './CameraAccess';
import { ScannerCamera } from './ScannerCamera';
import { useNativeImQrScanner } from './useNativeImQrScanner';

const OPERATIONS = {
  read: 'native_im_qr_camera_permission',
  request: 'native_im_qr_camera_request',
};

/** In `MessagingGate`. */
export function Scanner() {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { busy, error, scan, pickImage, retry } = useNativeImQrScanner();
  const camera = useScanCamera({ operations: OPERATIONS });
  // Set by the camera's `onError` and cleared by the retry in `CameraAccess`, which mounts
  // `ScannerCamera` afresh.
  const [isBroken, setBroken] = useState(false);
  const isAllowed = camera.permission?.status === 'granted';
  // The order of the checks is the priority of the views. A scan error or work in progress comes
  // before the permission, because a picture can be read without any camera access.
  const viewport = () => {
    if (error) {
      const label = t('social.qrScanAgain');
      return <ImScreenState message={t(error)} actionLabel={label} onRetry={retry} />;
    }
    if (busy) return <ImScreenState loading message={t('social.qrResolving')} />;
    // The permission isn't known yet; asking for access now could flash a request at someone who
    // has already granted it.
    if (!camera.permission) return <Spinner />;
    // Both cases share one view: with access denied it offers to ask or open the settings, and
    // with a broken camera it offers another try.
    if (!isAllowed || isBroken) {
      return <CameraAccess camera={camera} isBroken={isBroken} onRetry={() => setBroken(false)} />;
    }
    return <ScannerCamera camera={camera} onScan={scan} onError={() => setBroken(true)} />;
  };
  // The bottom padding keeps the two actions above the floating tab bar. They are disabled while
  // busy but not after an error, so another picture can be chosen straight from the error view.
  // The user's own code replaces the scanner in the history instead of stacking on it.
  return (
    <View style={{ flex: 1, paddingBottom: getFloatingTabBarContentInset(bottom) }}>
      <View className="min-h-[220px] flex-1 justify-center">{viewport()}</View>
      <View className="flex-row justify-evenly pt-[12px]">
        <ScannerAction
          icon={ImageIcon}
          label={t('social.qrAlbum')}
          disabled={busy}
          onPress={pickImage}
        />
        <ScannerAction
          icon={QrCode}
          label={t('social.qrMyCode')}
          disabled={busy}
          onPress={() => router.replace('/im/social/qr')}
        />
      </View>
    </View>
  );
}

interface ScannerActionProps {
  icon: IconGlyph;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/**
 * `disabled` both blocks the press and dims the button, and `label` serves as the visible text as
 * well as the accessibility label.
 */
function ScannerAction({ icon, label, disabled, onPress }: ScannerActionProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className={cn(
        'min-h-[56px] min-w-[88px] items-center justify-center gap-[6px] active:opacity-70',
        disabled && 'opacity-40',
      )}
      onPress={onPress}
    >
      <Icon as={icon} size={22} />
      <Text size="sm" className="text-center text-fg-secondary">
        {label}
      </Text>
    </Pressable>
  );
}

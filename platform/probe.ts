/*
 * Gathers the platform modules on the global object under `probe`, so that code evaluated in the
 * page can call them without imports of its own. React's `createElement` and `createRoot` are
 * included so that such code can also render `CameraView`. Nothing is called here; the modules do
 * only what their import causes, and `crypto/install` is imported for that effect alone.
 */
import { appInfo } from '@/platform/app-info/appInfo';
import { appState } from '@/platform/app-state/appState';
import { CameraView } from '@/platform/camera/CameraView';
import { cameraPermission } from '@/platform/camera/cameraPermission';
import { scanQrFromImage } from '@/platform/camera/scanQrFromImage';
import { useCameraPermission } from '@/platform/camera/useCameraPermission';
import { clipboard } from '@/platform/clipboard/clipboard';
import { platformCrypto } from '@/platform/crypto/crypto';
import { getDeviceIdentity } from '@/platform/device-identity/deviceIdentity';
import { deviceOwner } from '@/platform/device-owner/deviceOwner';
import { httpFetch } from '@/platform/http/http';
import { keyValue } from '@/platform/key-value/keyValue';
import { media } from '@/platform/media/media';
import { deviceDiagnostics } from '@/platform/native-modules/deviceDiagnostics';
import { deviceTrust } from '@/platform/native-modules/deviceTrust';
import * as backgroundTask from '@/platform/notifications/backgroundTask';
import { notifications } from '@/platform/notifications/notifications';
import { openAddress } from '@/platform/open-address/openAddress';
import { openAppSettings } from '@/platform/open-address/openAppSettings';
import { screenCapture } from '@/platform/screen-capture/screenCapture';
import { secureStore } from '@/platform/secure-store/secureStore';
import { share } from '@/platform/share/share';
import { openSqlite } from '@/platform/sqlite/sqlite';
import { showSystemAlert } from '@/platform/system-alert/systemAlert';
import '@/platform/crypto/install';
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';

// Runs after all imports have been evaluated, so the presence of `probe` tells a waiting script
// that the modules are loaded. The property names are what `probe-run.mts` uses: its steps are
// typed `any`, so a renamed or removed entry shows up only as a failed step, not as a type error.
Object.assign(globalThis, {
  probe: {
    platformCrypto,
    keyValue,
    secureStore,
    openSqlite,
    deviceOwner,
    appState,
    clipboard,
    showSystemAlert,
    screenCapture,
    appInfo,
    httpFetch,
    openAddress,
    openAppSettings,
    notifications,
    backgroundTask,
    CameraView,
    useCameraPermission,
    cameraPermission,
    scanQrFromImage,
    media,
    share,
    getDeviceIdentity,
    deviceTrust,
    deviceDiagnostics,
    createElement,
    createRoot,
  },
});

import { CameraView as SystemCameraView } from 'expo-camera';
import type { CameraViewProps } from './types';

/** The back camera, reading QR codes for as long as it is mounted. */
export function CameraView({ onScan, onError, torch = false, style }: CameraViewProps) {
  return (
    <SystemCameraView
      style={style}
      facing="back"
      enableTorch={torch}
      barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
      onMountError={onError}
      onBarcodeScanned={({ type, data }) => onScan({ type, data })}
    />
  );
}

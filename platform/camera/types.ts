import type { StyleProp, ViewStyle } from 'react-native';

export interface ScannedCode {
  type: string;
  data: string;
}

export interface CameraViewProps {
  /** Called for every frame that holds a QR code. */
  onScan: (code: ScannedCode) => void;
  /** It couldn't be started. */
  onError?: () => void;
  torch?: boolean;
  style?: StyleProp<ViewStyle>;
}

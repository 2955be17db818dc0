import { useEffect } from 'react';
import { View } from 'react-native';
import type { CameraViewProps } from './types';

let mounted: CameraViewProps | null = null;

export function CameraView(props: CameraViewProps) {
  useEffect(() => {
    mounted = props;
    return () => {
      mounted = null;
    };
  }, [props]);
  return <View testID="camera" style={props.style} />;
}

/** Holds a code before the camera that is on screen. */
export function showCode(data: string, type = 'qr'): void {
  if (!mounted) throw new Error('No camera is on');
  mounted.onScan({ type, data });
}

export const isTorchOn = (): boolean => mounted?.torch === true;

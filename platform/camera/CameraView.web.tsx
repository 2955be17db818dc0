import { useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { readQrCode } from './readQrCode';
import type { CameraViewProps } from './types';

const scanInterval = 200;

/** A camera of the computer, reading QR codes for as long as it is mounted. */
export function CameraView({ onScan, onError, style }: CameraViewProps) {
  const videoRef = useRef<HTMLVideoElement>(null);
  const scanFrame = useEffectEvent(() => {
    const video = videoRef.current;
    const data = video && readQrCode(video, video.videoWidth, video.videoHeight);
    if (data) onScan({ type: 'qr', data });
  });

  const fail = useEffectEvent(() => onError?.());

  useEffect(() => {
    let stream: MediaStream | null = null;
    let mounted = true;
    const stop = () => {
      for (const track of stream?.getTracks() ?? []) track.stop();
    };
    navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } }).then(
      (opened) => {
        stream = opened;
        if (!mounted) stop();
        else if (videoRef.current) videoRef.current.srcObject = opened;
      },
      () => mounted && fail(),
    );
    const timer = setInterval(scanFrame, scanInterval);
    return () => {
      mounted = false;
      clearInterval(timer);
      stop();
    };
  }, []);

  return (
    <View style={style}>
      <video
        ref={videoRef}
        autoPlay
        muted
        playsInline
        style={{ width: '100%', height: '100%', objectFit: 'cover' }}
      />
    </View>
  );
}

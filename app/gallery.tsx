import { Redirect } from 'expo-router';
import { useRouteText } from '@/ui/navigation/useRouteText';

/** All parts of the UI kit on one page, and screens that are hard to reach; development runs only. */
export default function GalleryRoute() {
  const isLive = useRouteText('show') === 'live';
  if (!__DEV__) return <Redirect href="/" />;
  if (isLive) {
    const { NativeImLiveDebugScreen } =
      require('@/features/live/NativeImLiveDebugScreen') as typeof import('@/features/live/NativeImLiveDebugScreen');
    return <NativeImLiveDebugScreen />;
  }
  const { Gallery } = require('@/ui/gallery/Gallery') as typeof import('@/ui/gallery/Gallery');
  const { CallSamples } =
    require('@/features/calls/CallSamples') as typeof import('@/features/calls/CallSamples');
  return <Gallery more={{ calls: CallSamples }} />;
}

import {
  NativeEventEmitter,
  type NativeModule,
  type TurboModule,
  TurboModuleRegistry,
} from 'react-native';
import type { RtcBackground, RtcBackgroundEvent } from './types';

/** Null in builds without the module. */
export const rtcBackground = TurboModuleRegistry.get<RtcBackground & NativeModule & TurboModule>(
  'ZantRtcBackground',
);

/** Gives a function that ends the subscription. */
export function onRtcBackgroundEvent(listener: (event: RtcBackgroundEvent) => void): () => void {
  if (!rtcBackground) return () => {};
  const emitter = new NativeEventEmitter(rtcBackground);
  const subscription = emitter.addListener('ZantRtcBackgroundEvent', listener);
  return () => subscription.remove();
}

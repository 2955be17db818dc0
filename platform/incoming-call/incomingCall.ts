import {
  NativeEventEmitter,
  type NativeModule,
  type TurboModule,
  TurboModuleRegistry,
} from 'react-native';
import type { IncomingCall } from './types';

/** Null in builds without the module. */
export const incomingCall = TurboModuleRegistry.get<IncomingCall & NativeModule & TurboModule>(
  'ZantIncomingCall',
);

/** Hears that an answer is pending. Gives a function that ends the subscription. */
export function onIncomingCallAction(listener: () => void): () => void {
  if (!incomingCall) return () => {};
  const emitter = new NativeEventEmitter(incomingCall);
  const subscription = emitter.addListener('ZantIncomingCallAction', () => listener());
  return () => subscription.remove();
}

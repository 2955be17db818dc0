import { requireOptionalNativeModule } from 'expo';
import type { IncomingCall } from './types';

/** Null in builds without the module. */
export const incomingCall = requireOptionalNativeModule<IncomingCall>('ZantIncomingCall');

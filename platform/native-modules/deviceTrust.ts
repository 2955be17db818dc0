import { requireOptionalNativeModule } from 'expo';
import type { DeviceTrust } from './types';

const native = requireOptionalNativeModule<Partial<DeviceTrust>>('ZantDeviceTrust');

/** Null in builds without the module, or with one that lacks an operation. */
export const deviceTrust = native?.collect && native.signChallenge ? (native as DeviceTrust) : null;

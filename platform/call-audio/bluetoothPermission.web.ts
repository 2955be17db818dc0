import type { Permission, PermissionState } from '@/platform/permission/types';

const GRANTED: PermissionState = { status: 'granted', canAskAgain: false };

/** A browser leaves headphones to its system. */
export const bluetoothPermission: Permission = {
  read: async () => GRANTED,
  request: async () => GRANTED,
};

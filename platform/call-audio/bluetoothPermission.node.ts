import { createFakePermission } from '@/platform/permission/fakePermission';

export const bluetoothPermission = createFakePermission();

import { createFakePermission } from '@/platform/permission/fakePermission';

export const cameraPermission = createFakePermission();

import type { CameraBeauty } from './types';

/** Null where the camera has no such filter: no build has one. */
export const cameraBeauty: CameraBeauty | null = null;

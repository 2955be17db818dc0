/*
 * Lets a test set or clear the camera filter that importers see.
 */
import type { CameraBeauty } from './types';

export let cameraBeauty: CameraBeauty | null = null;

export function setCameraBeauty(filter: CameraBeauty | null): void {
  cameraBeauty = filter;
}

import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { Permission } from '@/platform/permission/types';

export interface PickedImage {
  /** Of a copy that the picker has made, or of the user's own file. */
  uri: string;
  /** In pixels; 0 when the picker doesn't know. */
  width: number;
  height: number;
  /** In bytes, as the file itself and the picker tell it; empty when neither does. */
  sizes: number[];
}

export interface Media {
  /** To add pictures to the user's library; reading it needs none. */
  savePermission: Permission;
  saveImage(uri: string): Promise<void>;
  /** Gives the address of a PNG image of the view, to be released after use. */
  captureView(view: RefObject<View | null>): Promise<string>;
  releaseCapture(uri: string): void;
  /** Gives the picture that the user chose, null when there is none. */
  pickImage(): Promise<PickedImage | null>;
}

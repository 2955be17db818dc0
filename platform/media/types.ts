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

export type SquareImage = Pick<PickedImage, 'uri' | 'width' | 'height'>;

/** What the user chose in one of the system's pickers: a copy of the app's own, until it is removed. */
export interface PickedMedia {
  readonly uri: string;
  readonly name?: string;
  readonly mimeType?: string;
  /** In pixels; pictures and films only, as far as the picker knows them. */
  readonly width?: number;
  readonly height?: number;
  /** Of a film, in milliseconds. */
  readonly duration?: number;
}

export interface VideoCompressorOptions {
  readonly compressionMethod: 'manual';
  /** The longest side, in pixels. */
  readonly maxSize: number;
  /** In bits a second. */
  readonly bitrate: number;
  readonly minimumFileSizeForCompress: number;
  readonly getCancellationId: (id: string) => void;
}

export interface VideoCompressor {
  /** Gives the address of a new MP4 file, which the caller removes. */
  compress(
    uri: string,
    options: VideoCompressorOptions,
    onProgress: (progress: number) => void,
  ): Promise<string>;
  cancelCompression(id: string): void;
}

/** A post takes pictures, a little smaller, and short films. */
export type MediaPickKind = 'image' | 'video' | 'post';

export interface Media {
  /** To add pictures to the user's library; reading it needs none. */
  savePermission: Permission;
  saveImage(uri: string): Promise<void>;
  saveVideo(uri: string): Promise<void>;
  /** Gives the address of a PNG image of the view, to be released after use. */
  captureView(view: RefObject<View | null>): Promise<string>;
  releaseCapture(uri: string): void;
  /** Gives the picture that the user chose, null when there is none. */
  pickImage(): Promise<PickedImage | null>;
  /** The same with the square that the user cut out of it, as a JPEG; a browser cuts the middle one. */
  pickSquareImage(): Promise<SquareImage | null>;
  /** Up to the given number; empty when the user gave up. No picker needs a permission. */
  pickMedia(kind: MediaPickKind, limit: number): Promise<PickedMedia[]>;
  /** A file of one of the types, such as "image/*"; null when the user gave up. */
  pickDocument(types: readonly string[]): Promise<PickedMedia | null>;
}

/** Carried out in this order. */
export interface PictureChange {
  /** Degrees clockwise. */
  rotate?: number;
  crop?: { originX: number; originY: number; width: number; height: number };
  /** One side alone keeps the proportions. */
  resize?: { width?: number; height?: number };
}

/** A decoded picture in memory: whoever asks for one releases it. */
export interface Picture {
  readonly width: number;
  readonly height: number;
  /** Gives a temporary file, which the caller removes, and its bytes in Base64. */
  save(format: 'jpeg' | 'png', quality?: number): Promise<{ uri: string; base64: string }>;
  release(): void;
}

export interface PictureEditor {
  /** Draws a picture anew from a file's address or from another picture, which stays as it is. */
  draw(source: string | Picture, change?: PictureChange): Promise<Picture>;
}

export interface ShareContent {
  message: string;
  title?: string;
  url?: string;
}

/** Opens the system's share sheet; resolves when it has closed. */
export type Share = (content: ShareContent) => Promise<void>;

/** Gives files to other apps. */
export interface FileShare {
  isAvailable(): Promise<boolean>;
  /** Opens the system's share sheet; resolves when it has closed. An unknown type is "". */
  share(uri: string, mimeType: string): Promise<void>;
}

export interface ShareContent {
  message: string;
  title?: string;
  url?: string;
}

/** Opens the system's share sheet; resolves when it has closed. */
export type Share = (content: ShareContent) => Promise<void>;

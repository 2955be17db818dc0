export interface Download {
  status: number;
  /** By their names in lower case. */
  headers: Readonly<Record<string, string>>;
  mimeType: string | null;
}

export interface DownloadOptions {
  headers?: Record<string, string>;
  /** Bytes so far and in all; 0 in all when the server doesn't say. */
  onProgress?: (written: number, expected: number) => void;
  /** Aborting it ends the download with "DOWNLOAD_STOPPED". */
  signal?: AbortSignal;
}

/** A file that a form takes along. */
export interface FormFile {
  readonly uri: string;
  /** As the receiver sees it. */
  readonly name: string;
  readonly type: string;
}

/** Files and folders are named by "file://" addresses; a folder's ends in "/". */
export interface Files {
  /** Emptied by the system at need; null where there is none. */
  readonly cacheDirectory: string | null;
  readonly documentDirectory: string | null;
  /** With its parents; one that exists stays as it is. */
  makeFolder(uri: string): Promise<void>;
  /** The names of the files and folders in it; none where there is no such folder. */
  list(folder: string): Promise<string[]>;
  /** Size in bytes, null for a missing file and for a folder. */
  readSize(uri: string): Promise<number | null>;
  /** When the file was last written, in milliseconds; null where nobody knows. */
  readModificationTime(uri: string): Promise<number | null>;
  /** Fewer bytes where the file ends. */
  readBytes(uri: string, offset: number, length: number): Promise<Uint8Array<ArrayBuffer>>;
  readText(uri: string): Promise<string>;
  writeText(uri: string, text: string): Promise<void>;
  readBase64(uri: string): Promise<string>;
  writeBase64(uri: string, base64: string): Promise<void>;
  /** From a "file://" or "content://" address. */
  copy(from: string, to: string): Promise<void>;
  move(from: string, to: string): Promise<void>;
  /** A folder with all that is in it; a missing one is no error. */
  remove(uri: string): Promise<void>;
  /** Whatever the server answers becomes the file: look at the status. */
  download(url: string, to: string, options?: DownloadOptions): Promise<Download>;
  /** In lower-case hex; a large file is read in pieces. */
  sha256(uri: string): Promise<string>;
  /** An address by which other apps may read the file; a browser's pictures and players can load it. */
  getContentAddress(uri: string): Promise<string>;
}

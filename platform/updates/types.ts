export type AvailableUpdate =
  | { kind: 'none' }
  | { kind: 'update'; id: string }
  /** The server takes back what it has published: the update built into the package runs again. */
  | { kind: 'rollback' };

export interface UpdateState {
  isDownloading: boolean;
  /** A fraction. */
  progress: number;
  /** Downloaded; the next reload runs it. */
  isUpdatePending: boolean;
}

/** New code for the installed app, without a new package. */
export interface Updates {
  /** False in builds without an update server; nothing but the fields may be used then. */
  readonly isEnabled: boolean;
  /** Whether the code that runs came with the package. */
  readonly isBuiltIn: boolean;
  readonly updateId: string | null;
  /** What an update must fit. */
  readonly runtimeVersion: string | null;
  /** Of the update that runs. */
  readonly createdAt: Date | null;
  /** What its publisher has noted of it. */
  readonly metadata: unknown;
  /** Addresses of the files that came with it, by key. */
  readonly localFiles: Readonly<Record<string, string>>;
  /** What is sent along with every request for updates. */
  readExtraParams(): Promise<Readonly<Record<string, string>>>;
  /** Null removes it. */
  setExtraParam(name: string, value: string | null): Promise<void>;
  check(): Promise<AvailableUpdate>;
  fetch(): Promise<void>;
  /** Starts the app anew, with the fetched update. */
  reload(): Promise<void>;
}

export type UseUpdateState = () => UpdateState;

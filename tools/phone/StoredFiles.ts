/*
 * Holds files in memory by uri, in one store per device that outlives a run of the app; a folder
 * is nothing but the beginning of a uri.
 */
import type { Device } from './Device';

type Stored = { content: Buffer; changedAt: number };

/** What lies in the app's folders. */
export class StoredFiles {
  private readonly files = new Map<string, Stored>();

  constructor(private readonly now: () => number) {}

  static of(device: Device): StoredFiles {
    return device.keep('files', () => new StoredFiles(() => device.now()));
  }

  find(uri: string): Stored | undefined {
    return this.files.get(uri);
  }
  read(uri: string): Buffer {
    const file = this.files.get(uri);
    if (!file) throw new Error(`File '${uri}' is not readable`);
    return file.content;
  }
  write(uri: string, content: Buffer): void {
    this.files.set(uri, { content, changedAt: Math.floor(this.now()) });
  }
  /** Also what lies in it, if it's a folder. */
  remove(uri: string): void {
    // `list` returns a copy, so deleting meanwhile is fine. An unknown uri is no error here,
    // unlike in `read`.
    for (const path of this.list(uri)) this.files.delete(path);
  }
  list(folder: string): string[] {
    return [...this.files.keys()].filter((path) => path.startsWith(folder));
  }
}

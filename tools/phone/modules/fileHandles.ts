/*
 * Exposes stored files as objects addressed by their uri. A FileSystemFile holds only that uri and
 * looks the file up at each access, so it follows later writes and removals. A handle made by its
 * open method reads the content once and then gives it out in pieces from its own offset.
 */
import type { Service } from '../NativeSide';
import { StoredFiles } from '../StoredFiles';
import { DIRECTORIES } from './files';

/** Files as objects, and piece by piece. */
export const fileHandles: Service = ({ device, makeShared }) => {
  const stored = StoredFiles.of(device);

  class FileSystemFile {
    readonly uri: string;

    constructor(uri: string) {
      this.uri = uri;
    }
    get exists(): boolean {
      return stored.find(this.uri) !== undefined;
    }
    get size(): number {
      // A file that isn't there has size 0 and causes no error.
      return stored.find(this.uri)?.content.length ?? 0;
    }
    get lastModified(): number | null {
      return stored.find(this.uri)?.changedAt ?? null;
    }
    validatePath(): void {}
    bytes(): Uint8Array {
      return stored.read(this.uri);
    }
    open(): object {
      return makeShared('FileSystem', 'FileSystemFileHandle', new FileSystemFileHandle(this));
    }
  }

  class FileSystemFileHandle {
    offset = 0;
    private readonly content: Buffer;

    constructor({ uri }: FileSystemFile) {
      this.content = stored.read(uri);
    }
    get size(): number {
      return this.content.length;
    }
    readBytes(length: number): Uint8Array {
      // The piece stops at the end of the content, and the offset moves by what was really read:
      // 10 bytes read by fours give 4, 4 and 2 bytes, then empty pieces.
      const piece = this.content.subarray(this.offset, this.offset + length);
      this.offset += piece.length;
      return piece;
    }
    close(): void {}
  }

  class FileSystemDirectory {
    readonly uri: string;

    constructor(uri: string) {
      this.uri = uri;
    }
    validatePath(): void {}
  }

  return {
    expo: {
      FileSystem: { ...DIRECTORIES, FileSystemFile, FileSystemFileHandle, FileSystemDirectory },
    },
  };
};

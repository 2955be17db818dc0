const MAX_READS = 3;

/**
 * Reads the history again when a recall or deletion, in whatever chat, has thrown away what was being read.
 * It stays with the failure after a few times, or when nobody wants the result any more.
 */
export async function readThroughChanges<T>(
  read: () => Promise<T>,
  isWanted: () => boolean = () => true,
): Promise<T> {
  for (let count = 1; ; count++) {
    try {
      return await read();
    } catch (error) {
      const isChanged = error instanceof Error && error.message === 'IM_HISTORY_CHANGED';
      if (!isChanged || count === MAX_READS || !isWanted()) throw error;
    }
  }
}

/** SQLite's words for a file that can't be used any more. */
const DAMAGED = /disk image is malformed|file is not a database/;

interface Openings {
  readonly setUp: () => Promise<void>;
  /** Removes the damaged file and sets up a new one. */
  readonly beginAnew: () => Promise<void>;
}

/** Gives what runs work on a file that was set up before. A damaged one is replaced, and the work runs again. */
export function createReplaceableFile({ setUp, beginAnew }: Openings) {
  let settingUp: Promise<void> | null = null;

  function begin(start: () => Promise<void>): Promise<void> {
    const started = start().catch((error) => {
      if (settingUp === started) settingUp = null;
      throw error;
    });
    settingUp = started;
    return started;
  }

  return async <T>(work: () => Promise<T>): Promise<T> => {
    const own = settingUp ?? begin(setUp);
    try {
      await own;
      return await work();
    } catch (error) {
      if (!DAMAGED.test(String(error))) throw error;
      // Another caller may have replaced it by now.
      const isReplaced = settingUp !== null && settingUp !== own;
      await (isReplaced ? settingUp : begin(beginAnew));
      return work();
    }
  };
}

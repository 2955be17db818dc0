import { secureStore } from '@/platform/secure-store/secureStore';
import { openSqlite } from '@/platform/sqlite/sqlite';

/**
 * For tests: runs `work` in a process that ends before its next write once `writes` of them are
 * stored. From then on storage answers nothing, so no later step and no undo can take place; a
 * transaction that was open is lost, as SQLite loses it. Gives whether the work came to its end.
 */
export async function endProcessAfter(writes: number, work: () => Promise<unknown>) {
  const ended = new Error('PROCESS_ENDED');
  let left = writes;
  let isOver = false;
  const read = () => {
    if (isOver) throw ended;
  };
  const write = () => {
    read();
    isOver = left === 0;
    read();
    left -= 1;
  };
  const guard =
    <Args extends unknown[], Result>(check: () => void, call: (...args: Args) => Promise<Result>) =>
    async (...args: Args) => {
      check();
      return call(...args);
    };

  const file = openSqlite('zant_app.db');
  const { get, set, remove } = secureStore;
  const { rows, run, transaction } = file;
  const spies = [
    jest.spyOn(secureStore, 'get').mockImplementation(guard(read, get)),
    jest.spyOn(secureStore, 'set').mockImplementation(guard(write, set)),
    jest.spyOn(secureStore, 'remove').mockImplementation(guard(write, remove)),
    jest.spyOn(file, 'rows').mockImplementation(guard(read, rows)),
    jest.spyOn(file, 'run').mockImplementation(guard(write, run)),
    jest.spyOn(file, 'transaction').mockImplementation((statements) =>
      transaction(async (connection) => {
        read();
        const result = await statements(connection);
        write();
        return result;
      }),
    ),
  ];
  try {
    await work();
    return true;
  } catch (error) {
    if (isOver) return false;
    throw error;
  } finally {
    for (const spy of spies) spy.mockRestore();
  }
}

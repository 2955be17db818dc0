import { createQueue, type Queue } from './createQueue';

/** One queue for each key: work under the same key runs one after the other. */
export function createKeyedQueue(): (key: string) => Queue {
  const queues = new Map<string, { run: Queue; waiting: number }>();
  return (key) => async (work) => {
    const queue = queues.get(key) ?? { run: createQueue(), waiting: 0 };
    queues.set(key, queue);
    queue.waiting += 1;
    try {
      return await queue.run(work);
    } finally {
      queue.waiting -= 1;
      if (queue.waiting === 0) queues.delete(key);
    }
  };
}

/*
 * Loads the topics of the first groups in idle time, one group after another, and again when the
 * app's state changes. It can share a PreparationQueue with other jobs: it waits for their running
 * request first and keeps to a cool-down they have set. Failures that concern a single group are
 * passed over, while others end the batch and make the queue wait.
 */
import { captureError } from '@/api/log/captureError';
import { isAbortError } from '@/im/requests/abortError';
import { classifyCommunityFailure } from '../groups/communityFailure';
import { captureNativeImSession, type NativeImSessionCapture } from '../sessionCapture';
import {
  firstGroupIds,
  isAppInFront,
  isAppUnlocked,
  type PreparationPorts,
  type PreparationQueue,
  runInIdleTime,
} from './preparationRun';

/** Prepares the topics of the first groups of the list. Gives the function that ends it. */
export function prepareGroupTopics(
  { readState, isCurrent }: PreparationPorts,
  queue: PreparationQueue,
): () => void {
  let isAlive = true;
  const canRun = () => isAlive && isAppInFront() && isAppUnlocked() && isCurrent();

  async function runBatch(): Promise<void> {
    await queue.settled();
    for (const groupId of firstGroupIds(readState())) {
      const owner = captureNativeImSession(readState().session);
      if (!canRun() || !owner || queue.mustWait(owner.generation)) return;
      try {
        await queue.run(prepare(owner, groupId, isCurrent));
      } catch (error) {
        const kind = classifyCommunityFailure(error);
        // None of these says that the service is in trouble, so the next group gets its turn. If
        // the list is no longer current, canRun ends the batch there.
        if (isAbortError(error) || !isCurrent() || kind === 'unavailable' || kind === 'conflict')
          continue;
        // The wait is the one the error names, or else 30,000 ms. Until then mustWait holds back
        // each job that shares this queue and generation.
        queue.coolDown(owner.generation, error);
        if (kind === 'requestFailed') {
          captureError(error, { operation: 'native_im_group_topics_prefetch' });
        }
        return;
      }
    }
  }

  // Unlike in prepareGroupAccess, the full canRun decides here whether a batch is scheduled at
  // all, so a locked app schedules none.
  const end = runInIdleTime(runBatch, canRun);
  return () => {
    isAlive = false;
    end();
  };
}

/** The chats show before what their topics need is loaded. */
async function prepare(
  owner: NativeImSessionCapture,
  groupId: string,
  isCurrent: () => boolean,
): Promise<void> {
  const { prepareGroupTopicsPage } = await import('../topics/topicPages');
  await prepareGroupTopicsPage(owner, groupId, isCurrent);
}

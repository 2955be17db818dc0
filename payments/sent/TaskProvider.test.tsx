/*
 * Mounts the provider with a child that queues a transaction check from its own effect, and waits
 * for the hash to reach the mocked follower. React runs a child's effects before its parent's, so
 * the task is queued before TaskProvider registers the handler and starts the runner.
 */
import { render, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Network } from '@/config/network';
import { TaskProvider } from './TaskProvider';
import { useTaskManager } from './useTaskManager';

const mockFollowed: string[] = [];
jest.mock('./followSentTx', () => ({
  followSentTx: async ({ txHash }: { txHash: string }) => mockFollowed.push(txHash),
}));

function Sender() {
  const { enqueueTask } = useTaskManager();
  useEffect(() => {
    enqueueTask('checkTxStatus', { txHash: '0x1', network: Network.BSC }, 'low');
  }, [enqueueTask]);
  return null;
}

test('what a screen sends is followed, even when it is sent as the app starts', async () => {
  await render(
    <TaskProvider>
      <Sender />
    </TaskProvider>,
  );
  await waitFor(() => expect(mockFollowed).toEqual(['0x1']));
});

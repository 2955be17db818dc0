/*
 * Checks with a mocked request and session user that two calls for one room at the same moment
 * cause one request, and that a change of user causes another although the shared answer is still
 * young.
 */
import { listImLiveRoomHosts } from '@/im/requests/live/microphones';
import { getImSessionUserId } from '@/im/transport/engine';
import { readLiveHosts } from './liveHosts';

jest.mock('@/im/requests/live/microphones');
jest.mock('@/im/transport/engine');

test('two who ask at once share an answer, but never two users of one phone', async () => {
  const read = jest.mocked(listImLiveRoomHosts).mockResolvedValue([]);
  const user = jest.mocked(getImSessionUserId).mockReturnValue('ann');
  await Promise.all([readLiveHosts('r'), readLiveHosts('r')]);
  expect(read).toHaveBeenCalledTimes(1);
  user.mockReturnValue('bob');
  await readLiveHosts('r');
  expect(read).toHaveBeenCalledTimes(2);
});

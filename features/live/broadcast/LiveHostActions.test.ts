/*
 * Checks closing a room with fake ports that note their calls in one log: the order on success,
 * the exclusion of a second action, and what is left after a failure.
 */
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { LiveHostActions } from './LiveHostActions';

jest.mock('@/api/log/captureError');
beforeAll(initI18n);

function openActions() {
  const log: string[] = [];
  const screen = { isCurrent: true };
  const record = { id: 'r', name: 'Room', creatorUserId: 'me', canHost: true };
  const room = parseImLiveRoomAccess(record) as ImLiveRoomAccess;
  const ports = {
    stopBroadcast: async () => log.push('stop'),
    closeRoom: jest.fn(async () => log.push('close')),
    leaveRoom: async () => log.push('leave'),
  };
  const actions = new LiveHostActions({
    ...ports,
    isCurrent: () => screen.isCurrent,
    hosted: () => ({
      room,
      setStatus: (status) => log.push(`status ${status}`),
      setError: (text) => text && log.push(`says ${text}`),
      setStreamPaused: () => log.push('paused'),
      // Once 'close' is in the log, a refresh makes the screen no longer current, so the tests
      // notice if onClosed depended on being current after it.
      refresh: async () => {
        // The record of a closed room takes its screen away.
        screen.isCurrent = log.includes('close') === false;
      },
      onClosed: () => log.push('gone'),
    }),
  });
  return { actions, log, ports };
}

test('who closes the room leaves its screen, one action at a time', async () => {
  const { actions, log } = openActions();
  // closeRoom claims the action before its first wait, so endStream returns false and no 'stop' is
  // noted.
  await Promise.all([actions.closeRoom(), actions.endStream()]);
  expect(log).toEqual(['close', 'leave', 'gone']);
});

test('a room that can’t be closed stays', async () => {
  const { actions, log, ports } = openActions();
  // The actions hold this same mock function, so changing it after they were built still takes
  // effect.
  ports.closeRoom.mockRejectedValue(new TypeError('Network request failed'));
  await actions.closeRoom();
  expect(log).toEqual([`says ${t('social.liveCloseFailed')}`]);
  // The claim has to be given back after a failure too, or the host couldn't try again.
  expect(actions.getState().roomAction).toBeNull();
});

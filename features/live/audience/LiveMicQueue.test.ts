/*
 * Tests how one user's request for the microphone leads on air and off again, and how a manager's
 * MicModeration works on the same queue. openQueue fakes the service, the hosts, the permissions
 * and the media; the fakes for the media change the cohost state that the queue reads back. By
 * default the service answers a new request with 'pending' and a later look with 'approved'. Many
 * cases turn on a lost answer: a network error leaves open whether the service has acted, and the
 * next poll settles it.
 */
import { HttpStatusError } from '@/api/http/errors';
import type { ImLiveMicRequest, ImLiveRoomHost } from '@/im/model/live/liveSpeakers';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { NO_COHOST } from '../media/liveCohostState';
import { LiveMicQueue } from './LiveMicQueue';
import { MicModeration } from './MicModeration';
import type { MicQueueInput, MicQueuePorts } from './micPorts';

jest.mock('@/api/log/captureError');
jest.useFakeTimers();
beforeAll(initI18n);

const request = (status: string, changes: Partial<ImLiveMicRequest> = {}): ImLiveMicRequest => ({
  id: 7,
  roomId: 'r',
  userId: 'me',
  status,
  createdAt: '',
  microphoneMuted: undefined,
  ...changes,
});
const seat = { userId: 'me', role: 'cohost', microphoneMuted: undefined } as ImLiveRoomHost;

function openQueue() {
  const errors: (string | null)[] = [];
  const input: MicQueueInput = {
    enabled: true,
    canManage: false,
    audienceJoined: true,
    creatorUserId: 'host',
    broadcastMode: 'audio',
    microphoneEnabled: true,
    resumeAudienceAfterCohost: jest.fn(async () => {}),
    onError: (text) => errors.push(text),
    isActive: true,
  };
  // A copy, since the media fakes write into it; the constant itself would carry one test's
  // connection into the next.
  const cohost = { ...NO_COHOST };
  const service = {
    requestImLiveMic: jest.fn(async () => request('pending')),
    getImLiveMicRequest: jest.fn(async () => request('approved') as ImLiveMicRequest | undefined),
    decideImLiveMicInvitation: jest.fn(async () => request('approved')),
    reviewImLiveMic: jest.fn(async () => ({})),
  };
  const media = {
    startNativeLiveCohost: jest.fn(async () => {
      Object.assign(cohost, { roomId: 'r', connected: true });
    }),
    stopNativeLiveCohost: jest.fn(async () => {
      cohost.connected = false;
    }),
  };
  const readHosts = jest.fn(async (): Promise<readonly ImLiveRoomHost[]> => [seat]);
  // The camera is denied by default, and the audio room still goes on air.
  const askPermissions = jest.fn(
    async () => ({ microphone: 'granted', camera: 'denied' }) as const,
  );
  const queue = new LiveMicQueue('r', {
    isCurrent: () => true,
    input: () => input,
    service: service as unknown as MicQueuePorts['service'],
    readHosts,
    askPermissions,
    cohost: () => cohost,
    expectPeer: () => {},
    media,
  });
  // No test calls settle by hand: it is tied to the queue's changes here.
  queue.subscribe(queue.settle);
  // One look at the service. Advancing by 0 ms lets work run on that the look has started but not
  // waited for.
  const poll = async () => {
    await queue.loadOwn(() => true);
    await jest.advanceTimersByTimeAsync(0);
  };
  return { queue, input, service, media, readHosts, askPermissions, errors, poll };
}

// 'pending' starts nothing; the poll then finds 'approved'. The last argument is true because the
// microphone is on and no host has muted the seat.
test('whoever asked speaks once a host says so', async () => {
  const { queue, media, poll } = openQueue();
  await queue.request();
  expect(media.startNativeLiveCohost).not.toHaveBeenCalled();
  await poll();
  expect(media.startNativeLiveCohost).toHaveBeenCalledWith('r', expect.anything(), true);
});

// The first poll finds an approved request that this queue never asked for. After the lost answer
// the same find counts as the user's own wish, hence one start.
test('a request that is only found puts nobody on air, but one whose answer was lost does', async () => {
  const { queue, service, media, poll } = openQueue();
  await poll();
  expect(media.startNativeLiveCohost).not.toHaveBeenCalled();
  service.requestImLiveMic.mockRejectedValue(new TypeError('Network request failed'));
  await queue.request();
  await poll();
  expect(media.startNativeLiveCohost).toHaveBeenCalledTimes(1);
});

test('one whose answer was lost is waited for while the service doesn’t know it yet', async () => {
  const { queue, service, media, poll } = openQueue();
  service.requestImLiveMic.mockRejectedValue(new TypeError('Network request failed'));
  await queue.request();
  // Only the first look finds nothing; the second gets 'approved' again. A gap right after a lost
  // answer must not be taken for a refusal.
  service.getImLiveMicRequest.mockResolvedValueOnce(undefined);
  await poll();
  await poll();
  expect(media.startNativeLiveCohost).toHaveBeenCalledTimes(1);
});

// Each row holds the second reply and the starts to expect.
test.each([
  ['accept', 1],
  ['reject', 0],
] as const)(
  'with a yes lost and then "%s" refused, the user goes on air %i times',
  async (second, starts) => {
    const { queue, service, media, poll } = openQueue();
    service.getImLiveMicRequest.mockResolvedValueOnce(request('invited'));
    await poll();
    // The first yes may have arrived, and the 409 doesn't say. The poll then finds 'approved' both
    // times: after a second yes the user still wants it, after a no they don't, so 0 starts.
    service.decideImLiveMicInvitation
      .mockRejectedValueOnce(new TypeError('Network request failed'))
      .mockRejectedValueOnce(new HttpStatusError(409, { requestName: '', method: '', url: '' }));
    await queue.respondInvitation('accept');
    await queue.respondInvitation(second);
    await poll();
    expect(media.startNativeLiveCohost).toHaveBeenCalledTimes(starts);
  },
);

// The request itself says nothing of muting. The seat among the hosts does, and it outweighs the
// user's own microphone setting.
test('a speaker whom a host has muted starts silent', async () => {
  const { queue, media, readHosts, poll } = openQueue();
  readHosts.mockResolvedValue([{ ...seat, microphoneMuted: true }]);
  await queue.request();
  await poll();
  expect(media.startNativeLiveCohost).toHaveBeenCalledWith('r', expect.anything(), false);
  expect(queue.getState().ownRequest?.microphoneMuted).toBe(true);
});

test('whoever lost the seat goes off air, and one who steps down hears on', async () => {
  const { queue, input, service, media, poll } = openQueue();
  await queue.request();
  await poll();
  // The request is gone for one look, which takes the speaker off air.
  service.getImLiveMicRequest.mockResolvedValueOnce(undefined);
  await poll();
  expect(media.stopNativeLiveCohost).toHaveBeenCalledTimes(1);
  // A new request, approved at once, so it needs no poll to go on air.
  service.requestImLiveMic.mockResolvedValue(request('approved', { id: 8 }));
  await queue.request();
  await jest.advanceTimersByTimeAsync(0);
  await queue.disconnect();
  // Counted over the whole test: losing the seat and stepping down together bring one return to
  // the audience.
  expect(input.resumeAudienceAfterCohost).toHaveBeenCalledTimes(1);
  expect(queue.getState().ownRequest?.status).toBe('cancelled');
});

test('without the phone’s leave nothing is asked of the service', async () => {
  const { queue, service, askPermissions, errors } = openQueue();
  askPermissions.mockResolvedValue({ microphone: 'denied', camera: 'denied' } as never);
  await queue.request();
  expect(service.requestImLiveMic).not.toHaveBeenCalled();
  // The null clears the former error before the new one is told.
  expect(errors).toEqual([null, t('social.liveMicPermission')]);
});

test('two quick approvals are one', async () => {
  const { queue, service } = openQueue();
  const moderation = new MicModeration(queue, async () => {});
  // Both calls name request 3, and the second comes while the first is still under way.
  await Promise.all([moderation.review(3, 'approve'), moderation.review(3, 'approve')]);
  expect(service.reviewImLiveMic).toHaveBeenCalledTimes(1);
});

test('a failure is told until it shows that only the answer was lost', async () => {
  const { queue, service, errors, poll } = openQueue();
  service.getImLiveMicRequest.mockResolvedValueOnce(request('invited'));
  await poll();
  service.decideImLiveMicInvitation.mockRejectedValue(new TypeError('Network request failed'));
  await queue.respondInvitation('reject');
  // Still 'invited', so the rejection has not taken effect and the error stays. Once the
  // invitation is gone, the user has what they wanted and null takes the error away.
  service.getImLiveMicRequest.mockResolvedValueOnce(request('invited'));
  await poll();
  expect(errors).toEqual([null, t('social.liveMicInviteFailed')]);
  service.getImLiveMicRequest.mockResolvedValue(undefined);
  await poll();
  expect(errors.at(-1)).toBeNull();
});

// The call fails both times, and the hosts read afterwards decide. Ann is muted as wished the
// first time, so only the clearing null is told; the second time she isn't, and the failure is.
test('a manager reads of no failure where a speaker was muted all the same', async () => {
  const { queue, input, service, errors } = openQueue();
  Object.assign(input, { canManage: true });
  const speaker = { ...seat, userId: 'ann' };
  const mute = jest.fn(async () => {
    throw new TypeError('Network request failed');
  });
  Object.assign(service, { updateImLiveMicrophone: mute });
  let hosts: readonly ImLiveRoomHost[] = [{ ...speaker, microphoneMuted: true }];
  // Reads the variable when called, so the later change of hosts reaches the same moderation.
  const moderation = new MicModeration(queue, async () => queue.showQueue({ hosts }));
  await moderation.setMemberMicrophoneMuted('ann', true);
  expect(errors).toEqual([null]);
  hosts = [speaker];
  await moderation.setMemberMicrophoneMuted('ann', true);
  expect(errors.at(-1)).toBe(t('social.liveMicrophoneUpdateFailed'));
});

test('a speaker who has left the room is off air, which is no failure', async () => {
  const { queue, service, media, errors, poll } = openQueue();
  await queue.request();
  await poll();
  // Stopping fails because the room is no longer joined, which is the state it was meant to reach.
  // The only entry in errors is the null from the request.
  media.stopNativeLiveCohost.mockRejectedValueOnce(new Error('RTC_ROOM_NOT_JOINED'));
  service.getImLiveMicRequest.mockResolvedValue(undefined);
  await poll();
  expect(errors).toEqual([null]);
});

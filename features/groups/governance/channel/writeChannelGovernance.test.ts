/*
 * Checks that a change which needs a signature sends nothing when signing is refused or the page
 * is no longer current. run and execute call straight through, so what is tested is the order
 * inside writeChannelGovernance. Both cases expect a CommunityUnsubmittedIntentError with the
 * first error as its cause.
 */
import { CommunityUnsubmittedIntentError } from '@/im/session/topics/useCommunityIntent';
import { httpRequests } from '@/platform/http/http.node';
import type { ChannelGovernanceIntent } from './channelIntent';
import { writeChannelGovernance } from './writeChannelGovernance';

/**
 * Deleting needs a signature; with an action such as archive, authorize wouldn't be called and the
 * first case couldn't fail.
 */
const deletion: ChannelGovernanceIntent = {
  action: 'delete',
  expectedVersion: 1,
  reason: '',
  confirmation: 'Maps',
  targetUserId: '',
};
const cancelled = new Error('NATIVE_IM_AUTH_CANCELLED');
const stale = new Error('NATIVE_IM_IDENTITY_STALE');

test.each([
  ['is refused', () => Promise.reject(cancelled), () => undefined, cancelled],
  [
    'comes when the page has been left',
    async () => ({ challengeId: 'c', signature: 's' }),
    () => {
      throw stale;
    },
    stale,
  ],
])(
  'a change whose signature %s has never been sent',
  async (_case, authorize, requireCurrent, cause) => {
    const ports = {
      groupId: 'g',
      channelId: 'c',
      run: <T>(operation: (signal: AbortSignal) => Promise<T>) =>
        operation(new AbortController().signal),
      // Gives a fixed request id and keeps no payload.
      execute: <T>(_payload: unknown, submit: (id: string) => Promise<T>) => submit('r1'),
      authorize,
      requireCurrent,
    };
    // The promise is made once and looked at twice, so both expectations concern the same write.
    const write = writeChannelGovernance(deletion, ports);
    await expect(write).rejects.toThrow(CommunityUnsubmittedIntentError);
    await expect(write).rejects.toMatchObject({ cause });
    expect(httpRequests).toEqual([]);
  },
);

/*
 * Sends one governance change, signed beforehand where its action asks for that. run supplies the
 * abort signal and execute the request id; within them sign gets the proof and checks that the
 * caller is still current, and only then does the request go out. A failure up to that point
 * becomes a CommunityUnsubmittedIntentError, which tells it apart from a request whose outcome is
 * unsure.
 */
import {
  type ChannelGovernanceState,
  mutateChannelGovernance,
} from '@/im/requests/groups/channelGovernance';
import type { CommunityTask } from '@/im/session/topics/communityTask';
import {
  type CommunityIntent,
  CommunityUnsubmittedIntentError,
} from '@/im/session/topics/useCommunityIntent';
import type { GovernanceAuthorization } from '../../useGovernanceAuthorization';
import type { ChannelGovernanceIntent } from './channelIntent';

interface ChannelWritePorts {
  readonly groupId: string;
  readonly channelId: string;
  readonly run: CommunityTask['run'];
  readonly execute: CommunityIntent<ChannelGovernanceIntent>['execute'];
  readonly authorize: GovernanceAuthorization['authorize'];
  readonly requireCurrent: () => void;
}

/** What the user's wallet has to sign. */
const SIGNED: Partial<Record<ChannelGovernanceIntent['action'], string>> = {
  delete: 'channel_delete',
  restore: 'channel_restore',
};

/** Gives the new state; undefined when it failed, or when nobody waits for it any more. */
export function writeChannelGovernance(
  intent: ChannelGovernanceIntent,
  ports: ChannelWritePorts,
): Promise<ChannelGovernanceState | undefined> {
  const { groupId, channelId, run, execute, authorize, requireCurrent } = ports;
  // The same fields go into the signature and into the request, so what was signed is what is
  // sent.
  const { action, ...fields } = intent;

  async function sign(requestId: string) {
    // Undefined for actions other than delete and restore; they skip the wallet and go without a
    // proof.
    const signed = SIGNED[action];
    try {
      const proof = signed ? await authorize(signed, { requestId, ...fields }) : undefined;
      // Comes after the wallet's answer, because the page may have been left while the user was
      // signing. Unsigned changes pass through it too.
      requireCurrent();
      return proof;
    } catch (error) {
      throw new CommunityUnsubmittedIntentError(error);
    }
  }

  return run((signal) =>
    execute(intent, async (requestId) => {
      // The request below stays outside the try in sign, so its own errors aren't marked as
      // unsubmitted.
      const proof = await sign(requestId);
      // With no proof, spreading undefined leaves the key out altogether.
      const request = { requestId, ...fields, ...(proof && { proof }) };
      return mutateChannelGovernance(groupId, channelId, action, request, signal);
    }),
  );
}

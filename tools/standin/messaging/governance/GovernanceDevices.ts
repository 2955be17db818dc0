/*
 * Tells in which state a person's phone is and enrols it once the person's wallet has signed for
 * it. `challenge` hands out the text to sign, `enrol` has the signature checked and records from
 * when on the phone counts, and `describe` derives the state from that record, the clock and
 * `troubles`.
 */
import type { Person } from '../people/People';
import { socialAccountIdOf } from '../security/SecurityCenter';
import { type GovernanceProofs, hashParameters } from './GovernanceProofs';
import { refuseGovernance } from './refuseGovernance';

const ACTION = 'governance_enroll';

/** Which phones may sign what concerns a group's life. */
export class GovernanceDevices {
  /** How long a phone waits after its enrolment, in milliseconds. */
  waitingTime = 0;
  /** Why somebody's phones can't be enrolled at all. */
  readonly troubles = new Map<
    Person,
    'original_device_required' | 'security_frozen' | 'unavailable'
  >();
  /** Since when, or from when on, each may. */
  private readonly enrolled = new Map<string, number>();

  constructor(
    private readonly now: () => number,
    private readonly proofs: GovernanceProofs,
  ) {}

  /**
   * A trouble outranks an enrolment, and both rule out verifying. With an enrolment at 1000 and a
   * waiting time of 500, the phone is "waiting" at 1499 and "trusted" from 1500 on.
   */
  describe(person: Person, deviceId: string) {
    const eligibleAt = this.enrolled.get(`${person.userId}:${deviceId}`);
    const signingAddress = this.proofs.addressOf(person);
    const trouble = this.troubles.get(person);
    const isUnknown = eligibleAt === undefined && !trouble;
    const isWaiting = eligibleAt !== undefined && eligibleAt > this.now();
    const state =
      trouble ?? (isUnknown ? 'verification_required' : isWaiting ? 'waiting' : 'trusted');
    return {
      state,
      canVerify: isUnknown && signingAddress !== undefined,
      reasonCode: '',
      serverNow: new Date(this.now()).toISOString(),
      recoveryPath: '/config/security-account',
      ...(isWaiting && { eligibleAt: new Date(eligibleAt).toISOString() }),
      ...(signingAddress && { signingAddress }),
    };
  }

  challenge(person: Person, deviceId: string, signingAddress: string) {
    if (!this.describe(person, deviceId).canVerify) refuseGovernance('DEVICE_NOT_ALLOWED');
    const subject = this.subjectOf(person, deviceId);
    return this.proofs.challenge(person, subject, signingAddress, [`Address: ${signingAddress}`]);
  }

  /**
   * The check throws on a bad proof, so nothing is recorded then. The waiting time is added here,
   * which means that a later change of `waitingTime` leaves enrolled phones as they are.
   */
  async enrol(person: Person, deviceId: string, proof: unknown): Promise<void> {
    await this.proofs.check(person, this.subjectOf(person, deviceId), proof);
    this.enrolled.set(`${person.userId}:${deviceId}`, this.now() + this.waitingTime);
  }

  /**
   * `challenge` and `enrol` must build the same subject, or the proof won't match. The phone's id
   * goes into the hash as `requestId`, so a signature for one phone doesn't enrol another.
   */
  private subjectOf(person: Person, deviceId: string) {
    const objectId = `social_${socialAccountIdOf(person)}`;
    const parameters = { requestId: deviceId, expectedVersion: 0 };
    return {
      objectId,
      action: ACTION,
      parametersHash: hashParameters(objectId, ACTION, parameters),
    };
  }
}

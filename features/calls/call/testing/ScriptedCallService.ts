/*
 * Plays the call service from memory, as user `me`. Tests ring or change a call directly, while
 * the code under test goes through `port`. There `#answer` notes the request, does its work and
 * only then waits in `pass`, where a test may delay it or make it fail. A failure in `pass`
 * therefore means that the service has acted and its answer got lost.
 */
import { AppBusinessError } from '@/api/http/errors';
import type { PrivateCallReservation } from '@/im/requests/privateCalls';
import { clock } from '@/platform/clock/clock';
import type { CallPorts } from '../callPorts';

/** Comes before each answer; what it throws is what became of it. */
export type Pass = (name: string) => Promise<void>;

/**
 * Both expiries of a new call lie this far ahead of the clock.
 */
const IN_TIME_MS = 40_000;

/** The service's calls, with somebody called "you" at the other end. The first one is "call-1". */
export class ScriptedCallService {
  readonly requests: string[] = [];
  readonly calls = new Map<string, PrivateCallReservation>();
  /** Ends that are told reach nobody. */
  losesEnds = false;

  constructor(private readonly pass: Pass) {}

  /** "you" rings. */
  ring(mediaType: PrivateCallReservation['mediaType'] = 'audio', reservationId = 'call-1'): void {
    this.#reserve({ reservationId, callerUserId: 'you', calleeUserId: 'me', mediaType });
  }

  status(reservationId = 'call-1'): PrivateCallReservation['status'] | undefined {
    return this.calls.get(reservationId)?.status;
  }

  change(changes: Partial<PrivateCallReservation>, reservationId = 'call-1'): void {
    const call = this.calls.get(reservationId);
    // The call is replaced, not altered, so an answer already on its way keeps the state it was
    // made with. Unknown calls are ignored.
    if (call) this.calls.set(reservationId, { ...call, ...changes });
  }

  readonly port: CallPorts['service'] = {
    prepareImPrivateCall: (calleeUserId, mediaType) =>
      this.#answer('prepare', () =>
        this.#reserve({
          reservationId: 'call-1',
          callerUserId: 'me',
          calleeUserId,
          mediaType,
        }),
      ),
    listIncomingPrivateCalls: () =>
      this.#answer('incoming', () =>
        [...this.calls.values()].filter(
          ({ status, calleeUserId }) => status === 'ringing' && calleeUserId === 'me',
        ),
      ),
    getImPrivateCall: (id) => this.#answer('state', () => this.#require(id)),
    acceptPrivateCall: (id) =>
      this.#answer('accept', () => {
        // A second accept is refused too, since the first has moved the call on from `ringing`.
        if (this.status(id) !== 'ringing') throw refusal();
        this.change({ status: 'accepted' }, id);
        return this.#require(id);
      }),
    // The status becomes part of the name, so tests can tell one heartbeat from another.
    heartbeatImPrivateCall: ({ status }) => this.#answer(`heartbeat ${status}`, () => {}),
    endImPrivateCall: (id, reason) =>
      this.#answer(`end ${reason}`, () => {
        // With `losesEnds` the request succeeds, yet the call keeps its status.
        if (!this.losesEnds) this.change({ status: 'ended' }, id);
      }),
    upgradeImPrivateCallVideo: (id, action) =>
      this.#answer(`upgrade ${action}`, () => {
        // A request is noted as coming from `me`; any other action clears it, and `accept` also
        // turns the call into a video call.
        this.change({ videoUpgradeRequestedBy: action === 'request' ? 'me' : null }, id);
        if (action === 'accept') this.change({ mediaType: 'video' }, id);
        return this.#require(id);
      }),
  };

  async #answer<T>(name: string, act: () => T): Promise<T> {
    this.requests.push(name);
    // A refusal is thrown here, so `pass` is not reached, though the request has been noted.
    const answer = act();
    await this.pass(name);
    return answer;
  }

  #require(reservationId: string): PrivateCallReservation {
    const call = this.calls.get(reservationId);
    // An unknown id is answered like any other refusal, with status 409.
    if (!call) throw refusal();
    return call;
  }

  #reserve(
    call: Omit<PrivateCallReservation, 'status' | 'ringExpiresAt' | 'expiresAt'>,
  ): PrivateCallReservation {
    // Taken from the app's clock, against which the ring time is compared as well.
    const expiresAt = new Date(clock.now() + IN_TIME_MS).toISOString();
    const ringing = { ...call, status: 'ringing', ringExpiresAt: expiresAt, expiresAt } as const;
    this.calls.set(call.reservationId, ringing);
    return ringing;
  }
}

/**
 * The business code follows from the status: 409 gives 40900.
 */
export const refusal = (httpStatus = 409) =>
  new AppBusinessError(httpStatus * 100, 'Refused', {
    requestName: '',
    method: '',
    url: '',
    httpStatus,
  });

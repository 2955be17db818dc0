/*
 * Keeps the phones, sessions, freeze and open recovery of one account, with a log of what happened
 * to it. A sign-in enters through meet, which registers the phone and the session. For any other
 * action refusalOf tells whether it may be done now, and act then carries it out, stores the
 * request and logs it. act doesn't ask refusalOf itself, so the caller has to do so first. The
 * version rises with each completed action and each new session after the first phone's arrival.
 */
import type { Session } from '../../wallet-core/deviceProof';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';

const DAY = 24 * 60 * 60_000;
const LOGIN_KINDS = ['login', 'refresh', 'device_proof', 'identity_connect', 'identity_switch'];

export const SECURITY_ACTIONS = [
  'enroll',
  'verify_network',
  'approve_device',
  'revoke_device',
  'revoke_session',
  'freeze',
  'unfreeze',
  'recovery_request',
  'recovery_confirm',
] as const;

/** They move money, and are asked for elsewhere. */
export const MONEY_OPERATIONS = ['open', 'send', 'claim', 'deposit_create'] as const;
export type MoneyOperation = (typeof MONEY_OPERATIONS)[number];

export type SecurityRequest = {
  requestId: string;
  action: string;
  version: number;
  targetDeviceId?: number;
  targetSessionId?: number;
  recoveryRequestId?: string;
  reason?: string;
  evidenceRef?: string;
};

type Device = {
  deviceId: string;
  accountId: string;
  state: 'pending' | 'trusted' | 'revoked';
  model: string;
  seenAt: number;
};

type Login = { sessionId: string; deviceId: string; state: 'active' | 'revoked'; since: number };

type Happening = {
  kind: string;
  result?: string;
  reason?: string;
  deviceId: string;
  sessionId: string;
  model?: string;
  targetDeviceId?: string;
};

export type SecurityRecord = Happening & { id: number; at: number; read: boolean };

/** What the security centre keeps of one person. */
export class SecurityAccount {
  version = 1;
  isFrozen = false;
  freezeReason = '';
  /**
   * Null while no recovery is open; at most one is kept at a time.
   */
  recovery: { requestId: string; reason: string; deviceId: string; askedAt: number } | null = null;
  readonly devices: Device[] = [];
  readonly sessions: Login[] = [];
  /** The newest first. */
  readonly records: SecurityRecord[] = [];
  /**
   * Requests that were carried out, by requestId; a refused one doesn't get in.
   */
  readonly accepted = new Map<string, SecurityRequest>();
  private lastId = 0;

  constructor(private readonly now: () => number) {}

  /** The first phone is trusted, each later one waits for the word of a trusted one. */
  meet(
    { deviceId, accountId, sessionId }: Omit<Session, 'devicePublicKey'>,
    model = 'Phone',
  ): void {
    const device = this.devices.find((each) => each.deviceId === deviceId);
    // Read before the push below, after which the list is never empty.
    const isFirst = this.devices.length === 0;
    // A phone that is already known keeps its state, so signing in again doesn't make a pending or
    // revoked one trusted.
    if (!device) {
      const state = isFirst ? 'trusted' : 'pending';
      this.devices.push({ deviceId, accountId, state, model, seenAt: this.now() });
    }
    // A known session ends here, so meeting it again adds no record and leaves the version alone.
    if (this.sessions.some((each) => each.sessionId === sessionId)) return;
    this.sessions.unshift({ sessionId, deviceId, state: 'active', since: this.now() });
    const record = this.note({ kind: 'login', deviceId, sessionId, model });
    // Unread only for a new phone that isn't the first. The first phone's arrival leaves the
    // version at 1; a second phone then makes it 2 and leaves an unread login.
    record.read = isFirst || device !== undefined;
    if (!isFirst) this.version += 1;
  }

  /**
   * Gives back the very object that is kept in the records, so a caller can still set its read
   * mark.
   */
  note(happening: Happening): SecurityRecord {
    this.lastId += 1;
    const record = { ...happening, id: this.lastId, at: this.now(), read: false };
    this.records.unshift(record);
    return record;
  }

  get logins(): SecurityRecord[] {
    return this.records.filter(({ kind }) => LOGIN_KINDS.includes(kind));
  }

  deviceOf({ deviceId }: Pick<Session, 'deviceId'>): Device {
    return this.devices.find((each) => each.deviceId === deviceId) ?? refuseTarget();
  }

  /** Why an action can't be done now; "" when it can. */
  refusalOf(action: string, session: Session): string {
    // A phone the account doesn't know is refused with an error here, before any reason is worked
    // out.
    const { state } = this.deviceOf(session);
    switch (action) {
      case 'enroll':
        // Enrolling is for a pending phone while no phone is trusted, for instance after the only
        // trusted one was revoked.
        return state === 'pending' && this.devices.every((each) => each.state !== 'trusted')
          ? ''
          : 'already_enrolled';
      case 'freeze':
        return this.isFrozen ? 'already_frozen' : '';
      case 'recovery_request':
        return this.recovery ? 'recovery_open' : '';
      case 'recovery_confirm':
        // An open recovery has to be a full DAY old: asked for at 1,000 ms, it can be confirmed
        // from 86,401,000 ms on.
        return this.recovery && this.recovery.askedAt + DAY <= this.now() ? '' : 'recovery_waits';
      case 'unfreeze':
        if (!this.isFrozen) return 'not_frozen';
        break;
      case 'open':
      case 'send':
      case 'claim':
      case 'deposit_create':
        if (this.isFrozen) return 'already_frozen';
    }
    // Reached by the actions without a case of their own, and by unfreezing and the money
    // operations once their freeze check has passed. Freezing and recovery return earlier, so they
    // don't need a trusted phone.
    return state === 'trusted' ? '' : 'device_not_trusted';
  }

  /** Gives the id of a device or session that is shut out. */
  act(request: SecurityRequest, session: Session): string | null {
    const { requestId, action, reason = '', recoveryRequestId } = request;
    const shutOut = this.change(request, session);
    // change does nothing for a confirmation, so a wrong recovery id is refused with the account
    // untouched.
    if (action === 'recovery_confirm' && recoveryRequestId !== this.recovery?.requestId) {
      refuseTarget();
    }
    if (action === 'recovery_request') {
      this.recovery = { requestId, reason, deviceId: session.deviceId, askedAt: this.now() };
    } else if (action === 'recovery_confirm') {
      this.recovery = null;
      this.isFrozen = false;
    }
    // Reached only when nothing above has thrown, so a refused target neither raises the version
    // nor leaves a record.
    this.version += 1;
    this.accepted.set(requestId, request);
    const { deviceId, sessionId } = session;
    const target = request.targetDeviceId && { targetDeviceId: String(request.targetDeviceId) };
    this.note({ kind: action, reason, deviceId, sessionId, ...target });
    return shutOut;
  }

  /**
   * Changes devices, sessions and the freeze. Recovery actions and verify_network match no case
   * and give null; act deals with recoveries itself.
   */
  private change(request: SecurityRequest, session: Session): string | null {
    const deviceId = String(request.targetDeviceId ?? '');
    const sessionId = String(request.targetSessionId ?? '');
    switch (request.action) {
      case 'enroll':
        this.deviceOf(session).state = 'trusted';
        return null;
      case 'approve_device':
        // A phone can't approve itself; another one has to.
        if (deviceId === session.deviceId) refuseTarget();
        this.deviceOf({ deviceId }).state = 'trusted';
        return null;
      case 'revoke_device':
        this.deviceOf({ deviceId }).state = 'revoked';
        // The phone's sessions are revoked along with it, though only the id of the phone is given
        // back.
        for (const each of this.sessions) if (each.deviceId === deviceId) each.state = 'revoked';
        return deviceId;
      case 'revoke_session': {
        const login = this.sessions.find((each) => each.sessionId === sessionId) ?? refuseTarget();
        login.state = 'revoked';
        return sessionId;
      }
      case 'freeze':
      case 'unfreeze':
        this.isFrozen = request.action === 'freeze';
        // Unfreezing clears the reason, so a reason never outlasts its freeze.
        this.freezeReason = this.isFrozen ? (request.reason ?? '') : '';
    }
    return null;
  }
}

function refuseTarget(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'No such device, session or recovery');
}

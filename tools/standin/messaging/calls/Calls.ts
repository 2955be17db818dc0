/*
 * Keeps private calls in memory and moves them from ringing through accepted and connected to
 * ended, which can follow any of the other states. Starting, answering, ending and video changes
 * are announced: both people get a signal, then the listeners are told. No timer runs here;
 * expired calls are ended when somebody starts a call, looks one up or asks what rings. An end
 * also posts a summary to the chat, and ended calls stay in the list so that they can still be
 * looked up.
 */
import { randomUUID } from 'node:crypto';
import type { PrivateCallMediaType, VideoUpgradeAction } from '@/im/requests/privateCalls';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Chats } from '../chats/Chats';
import type { Messenger } from '../chats/Messenger';
import type { Postman } from '../chats/Postman';
import type { Person } from '../people/People';
import type { Relationships } from '../people/Relationships';
import { type Call, isBusyWith, otherIn } from './Call';
import { summarizeCall } from './summarizeCall';

type Listener = (call: Call) => void;

/** Who calls whom. Both phones hear of each change; a call that nobody keeps alive ends. */
export class Calls {
  /** Whether people may call at all. */
  isOffered = true;
  /** How long a call rings, and how long it lasts without a sign of life, in milliseconds. */
  ringTime = 60_000;
  leaseTime = 120_000;
  private readonly calls: Call[] = [];
  private readonly listeners: Listener[] = [];

  constructor(
    private readonly conditions: Conditions,
    private readonly relationships: Relationships,
    private readonly chats: Chats,
    private readonly messenger: Messenger,
    private readonly postman: Postman,
  ) {}

  get latest(): Call {
    const call = this.calls.at(-1);
    if (!call) throw new Error('Nobody has called yet');
    return call;
  }

  listen(listener: Listener): void {
    this.listeners.push(listener);
  }

  /** Whoever tries again while it rings has the same call. */
  start(caller: Person, callee: Person, mediaType: PrivateCallMediaType): Call {
    this.requireOffered();
    if (!this.mayCall(caller, callee)) {
      throw new ApiRefusal(403, ApiCode.permission, 'This person takes no calls from you');
    }
    const open = this.openCalls();
    const ringing = open.find(
      (call) => call.caller === caller && call.callee === callee && call.status === 'ringing',
    );
    if (ringing?.mediaType === mediaType) return ringing;
    // The caller's other calls end before the callee is checked. If the caller is already talking
    // with this same callee, that call is ended here, so it no longer makes the callee busy below
    // and the new call can ring.
    for (const call of open) if (isBusyWith(call, caller)) this.end(call, 'hangup');
    const ringsUntil = this.conditions.now() + this.ringTime;
    const call: Call = {
      id: randomUUID(),
      caller,
      callee,
      mediaType,
      status: 'ringing',
      ringsUntil,
      expiresAt: ringsUntil,
    };
    this.calls.push(call);
    // For a busy callee the call goes straight from creation to ended, with its summary, and is
    // returned in that state without having been announced as ringing.
    if (open.some((other) => isBusyWith(other, callee))) this.end(call, 'busy');
    else this.announce(call);
    return call;
  }

  mayCall(caller: Person, callee: Person): boolean {
    return this.isOffered && caller !== callee && !this.relationships.blocks(callee, caller);
  }

  get(person: Person, id: string): Call {
    const call = this.calls.find((each) => each.id === id);
    if (!call || ![call.caller, call.callee].includes(person)) {
      throw new ApiRefusal(404, ApiCode.missing, 'No such call');
    }
    // Expiry is applied before the call is handed out, so a call whose time has run out is
    // returned as ended, not as still ringing.
    this.endExpired();
    return call;
  }

  ringingFor(person: Person): Call[] {
    return this.openCalls().filter(
      ({ callee, status }) => callee === person && status === 'ringing',
    );
  }

  /** With a login other than the phone's own, it was answered elsewhere. */
  answer(call: Call, login = 'another phone'): void {
    // The login that answered may repeat its request without effect. Another login gets 409, and
    // so does everybody when the call ended unanswered.
    if (call.status !== 'ringing' && call.answeredBy !== login) {
      throw new ApiRefusal(409, ApiCode.refused, 'The call no longer rings');
    }
    if (call.status !== 'ringing') return;
    call.status = 'accepted';
    call.answeredBy = login;
    this.keepAlive(call);
    this.announce(call);
  }

  keepAlive(call: Call, isConnected = false): void {
    if (call.status === 'ended') return;
    // With the default times, an answer 10 seconds into the ringing moves the expiry from 60 to
    // 130 seconds after the start. The maximum keeps a short lease from pulling it back.
    call.expiresAt = Math.max(call.expiresAt, this.conditions.now() + this.leaseTime);
    // Only an accepted call becomes connected, so later heartbeats leave connectedAt alone, and
    // the duration counts from the first one.
    if (!isConnected || call.status !== 'accepted') return;
    call.status = 'connected';
    call.connectedAt = this.conditions.now();
  }

  changeVideo(call: Call, person: Person, action: VideoUpgradeAction): void {
    if (call.status === 'ended' || call.mediaType === 'video') return;
    const { wantsVideo } = call;
    // A request needs that nobody has asked yet. The other actions need an open request: cancel
    // from the person who made it, accept and reject from the other one.
    const mayAct =
      action === 'request' ? !wantsVideo : wantsVideo === whoWaits(call, person, action);
    if (!mayAct) throw new ApiRefusal(409, ApiCode.refused, 'Nobody asked for video');
    call.wantsVideo = action === 'request' ? person : undefined;
    if (action === 'accept') call.mediaType = 'video';
    this.announce(call);
  }

  /** An end that comes again changes nothing. */
  end(call: Call, reason: string): void {
    if (call.status === 'ended') return;
    const { status } = call;
    // Set before anything is posted or announced, so a listener that ends the same call again
    // returns at once and no second summary is written. The earlier status is kept for the
    // summary.
    call.status = 'ended';
    const side = this.chats.side(call.caller, 'PERSON', call.callee.userId);
    this.messenger.post(side, {
      clientMessageId: randomUUID(),
      objectName: 'ZANT:CallSummary',
      content: summarizeCall(call, status === 'ringing', reason, this.conditions.now()),
    });
    this.announce(call);
  }

  requireOffered(): void {
    if (!this.isOffered) throw new ApiRefusal(403, ApiCode.permission, 'Calls are closed');
  }

  private openCalls(): Call[] {
    this.endExpired();
    return this.calls.filter(({ status }) => status !== 'ended');
  }

  private endExpired(): void {
    const now = this.conditions.now();
    for (const call of this.calls) {
      // While a call rings only ringsUntil counts, so heartbeats can't make it ring longer. Ended
      // calls come through here too, and end ignores them.
      const end = call.status === 'ringing' ? call.ringsUntil : call.expiresAt;
      if (end <= now) this.end(call, call.status === 'ringing' ? 'no_response' : 'lease_lost');
    }
  }

  private announce(call: Call): void {
    for (const person of [call.caller, call.callee]) {
      const { userId } = otherIn(call, person);
      // The signal carries just the call's id; status and media type have to be read separately.
      this.postman.control(person, userId, 'PERSON', userId, {
        objectName: 'call.signal',
        content: { reservationId: call.id },
      });
    }
    for (const listener of this.listeners) listener(call);
  }
}

/** Only the one who asked can take it back, and only the other one can decide. */
function whoWaits(call: Call, person: Person, action: VideoUpgradeAction): Person {
  return action === 'cancel' ? person : otherIn(call, person);
}

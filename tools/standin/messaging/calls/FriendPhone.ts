/*
 * Gives the friend a phone that test code can operate and that can also act by itself. It listens
 * to the announcements of Calls, remembers the friend's current call, and puts a recorded guest
 * into the media room once the call is answered. The methods for answering, hanging up and video
 * act on that remembered call and throw when there is none. If the friend answers by itself, it
 * also picks up, agrees to video and calls back on request.
 */
import type { PrivateCallMediaType } from '@/im/requests/privateCalls';
import type { MediaServer } from '../../media/MediaServer';
import { RecordedGuest } from '../../media/RecordedGuest';
import type { ChatMessage } from '../chats/ChatLog';
import type { Messenger } from '../chats/Messenger';
import type { Friend } from '../Friend';
import type { People } from '../people/People';
import { type Call, isAnswered, otherIn, roomOf, TALKER } from './Call';
import type { Calls } from './Calls';

const THINKING_TIME = 2000;

/** The second user's phone: sends a recorded voice and picture to whoever talks with it. */
export class FriendPhone {
  private current: Call | null = null;
  private guest: RecordedGuest | null = null;

  constructor(
    private readonly friend: Friend,
    private readonly people: People,
    private readonly calls: Calls,
    private readonly media: MediaServer,
    messenger: Messenger,
  ) {
    calls.listen((call) => this.follow(call));
    messenger.listen((message, { person }) => {
      if (friend.answers && person === friend.person) this.callBack(message);
    });
  }

  /** Whoever signed in last, if nobody is named. */
  call(mediaType: PrivateCallMediaType, userId = this.people.latest?.userId ?? ''): Call {
    return this.calls.start(this.friend.person, this.people.get(userId), mediaType);
  }

  answer(): void {
    this.calls.answer(this.require());
  }

  decline(): void {
    this.calls.end(this.require(), 'reject');
  }

  hangUp(): void {
    this.calls.end(this.require(), 'hangup');
  }

  askForVideo(): void {
    this.calls.changeVideo(this.require(), this.friend.person, 'request');
  }

  /** Of what the other one asked for. */
  decideVideo(action: 'accept' | 'reject'): void {
    this.calls.changeVideo(this.require(), this.friend.person, action);
  }

  private require(): Call {
    if (!this.current) throw new Error('The friend is in no call');
    return this.current;
  }

  private follow(call: Call): void {
    const { person, answers } = this.friend;
    if (![call.caller, call.callee].includes(person)) return;
    if (call.status === 'ended') {
      // A second caller who finds the friend busy produces an ended call as well. That one isn't
      // the current call, so the guest stays in the running talk.
      if (this.current !== call) return;
      this.guest?.leave();
      this.current = this.guest = null;
      return;
    }
    this.current = call;
    if (isAnswered(call)) this.talk(call);
    // Announced changes are considered again after the wait. The call object is shared and may
    // have changed meanwhile, which is why consider looks at its state only then.
    if (answers) setTimeout(() => this.consider(call), THINKING_TIME).unref();
  }

  private talk(call: Call): void {
    const room = this.media.room(roomOf(call));
    room.permit(this.friend.person.userId, TALKER);
    // Each announcement of an answered call comes through here, so the guest is made once and
    // kept. When video is accepted later, the same guest adds its camera.
    this.guest ??= new RecordedGuest(this.friend.person.userId, room);
    this.guest.send('microphone');
    if (call.mediaType === 'video') this.guest.send('camera');
  }

  /** Whoever writes "call me" is called, and with "video" seen. */
  private callBack({ senderId, content }: ChatMessage): void {
    // Case doesn't matter: "Call me with VIDEO" leads to a video call, "call me" to an audio call.
    const words = String(content.content).toLowerCase();
    if (!words.includes('call me')) return;
    const mediaType = words.includes('video') ? 'video' : 'audio';
    setTimeout(() => {
      const writer = this.people.get(senderId);
      // Asked before calling because start throws a refusal, which nobody would catch inside a
      // timer. It also turns down the friend's own messages, such as the greeting that contains
      // “call me”, as caller and callee would be the same person.
      if (this.calls.mayCall(this.friend.person, writer)) this.call(mediaType, senderId);
    }, THINKING_TIME).unref();
  }

  /** What a friendly person does by itself. */
  private consider(call: Call): void {
    const { person } = this.friend;
    if (call.status === 'ringing' && call.callee === person) this.calls.answer(call);
    if (call.wantsVideo === otherIn(call, person)) {
      this.calls.changeVideo(call, person, 'accept');
    }
  }
}

import { clock } from '@/platform/clock/clock';

/** Of one message come a push and the app's own alert: whoever claims its key first shows it. */

const CLAIM_MS = 30_000;
const MAX_CLAIMS = 100;
const SOUND_GAP_MS = 1500;
const MAIN_TOPICS: readonly unknown[] = [undefined, '', 'general'];

/** Times of the claims by their keys, oldest first. */
type Claims = Map<string, number>;

interface VisibleChat {
  /** The messaging user who reads. */
  userId: string;
  kind: 'private' | 'group';
  targetId: string;
  /** Whether the chat is still the one being read. */
  current: () => boolean;
}

const alerts: Claims = new Map();
const sdkMessages: Claims = new Map();
const sounds: Claims = new Map();
let lastSoundAt = Number.NEGATIVE_INFINITY;
let isSoundAllowed = () => true;
let visibleChat: VisibleChat | null = null;

export function claimForegroundMessageAlert(key: string): boolean {
  return claim(alerts, key, clock.monotonicNow());
}

export function claimSdkMessageNotification(key: string): boolean {
  return claim(sdkMessages, key, clock.monotonicNow());
}

export function releaseSdkMessageNotification(key: string): void {
  sdkMessages.delete(key.trim());
}

/** A burst of messages sounds once. */
export function claimForegroundMessageSound(key: string): boolean {
  const now = clock.monotonicNow();
  if (!claim(sounds, key, now) || now - lastSoundAt < SOUND_GAP_MS) return false;
  lastSoundAt = now;
  return true;
}

export function setForegroundMessageSoundGuard(guard: () => boolean): void {
  isSoundAllowed = guard;
}

export const isForegroundMessageSoundAllowed = (): boolean => isSoundAllowed();

/** Gives a function that ends it, unless another chat has taken its place. */
export function registerVisibleChatNotificationTarget(target: VisibleChat): () => void {
  visibleChat = target;
  return () => {
    if (visibleChat === target) visibleChat = null;
  };
}

export function isVisibleChatNotificationTarget(
  userId: unknown,
  kind: string,
  targetId: string | undefined,
  topicId?: unknown,
): boolean {
  if (!MAIN_TOPICS.includes(topicId) || !userId || !targetId || !visibleChat) return false;
  const isSame =
    visibleChat.userId === userId && visibleChat.kind === kind && visibleChat.targetId === targetId;
  return isSame && visibleChat.current();
}

/** A message without a key can't be told from others, so it is always granted. */
function claim(claims: Claims, key: string, now: number): boolean {
  for (const [old, time] of claims) {
    if (now - time > CLAIM_MS) claims.delete(old);
  }
  const name = key.trim();
  if (name === '') return true;
  if (claims.has(name)) return false;
  claims.set(name, now);
  const [oldest] = claims.keys();
  if (claims.size > MAX_CLAIMS && oldest !== undefined) claims.delete(oldest);
  return true;
}

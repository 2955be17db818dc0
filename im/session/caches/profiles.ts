import { isSameProfile, type NativeImProfile } from '../../requests/nativeImProfile';
import type { NativeImHydrationOptions } from '../nativeImOperations';
import { captureImUser } from './captureImUser';
import { requestNativeImProfile } from './profileRequests';
import { NativeImResourceCache, privateResourceKey } from './resourceCache';
import {
  type NativeImLabelSource,
  seedSenderLabel,
  senderLabels,
  viewSenderLabel,
} from './senderLabels';

/** Null stands for a user of whom the service tells nothing. */
type Known = NativeImProfile | null | undefined;

const FRESH_MS = 300_000;
const MAX_USERS = 600;

/** All functions here take the scope of `nativeImResourceScope`. */
const profiles = new NativeImResourceCache<NativeImProfile | null>(FRESH_MS, MAX_USERS);

/** Of those whom the service knows. Empty when somebody else messages by the time they come. */
export async function loadNativeImProfiles(
  scope: string,
  userIds: readonly string[],
  options: NativeImHydrationOptions = {},
): Promise<readonly NativeImProfile[]> {
  const isCurrent = captureImUser();
  const ids = [...new Set(userIds)].filter((id) => id !== '');
  const found = await Promise.all(ids.map((id) => loadProfile(scope, id, options)));
  return isCurrent() ? found.filter((profile) => profile !== null && profile !== undefined) : [];
}

async function loadProfile(
  scope: string,
  userId: string,
  options: NativeImHydrationOptions,
): Promise<Known> {
  const known = readNativeImProfile(scope, userId, options);
  if (known !== undefined) return known;
  const key = privateResourceKey(scope, userId);
  const request = async () => {
    const profile = await requestNativeImProfile(scope, userId);
    const held = profiles.peek(key);
    return held && profile && isSameProfile(held, profile) ? held : profile;
  };
  const loaded = await profiles.load(key, request, isForced(options));
  return loaded === undefined ? profiles.peek(key) : loaded;
}

/** What need not be loaded. */
export function readNativeImProfile(
  scope: string,
  userId: string,
  options: NativeImHydrationOptions = {},
): Known {
  if (isForced(options)) return undefined;
  const label = options.senderDisplayOnly ? senderLabel(scope, userId) : undefined;
  return label ?? profiles.read(privateResourceKey(scope, userId));
}

/** What is known, though it may no longer be fresh. */
export function peekNativeImProfile(scope: string, userId: string): Known {
  return profiles.peek(privateResourceKey(scope, userId));
}

/** The same as the user's latest message shows it. */
export function peekNativeImSenderProfile(scope: string, userId: string): Known {
  return senderLabel(scope, userId) ?? peekNativeImProfile(scope, userId);
}

export function storeNativeImProfile(scope: string, profile: NativeImProfile): void {
  profiles.write(privateResourceKey(scope, profile.userId), profile);
}

/** Tells when another record takes the place of the user's profile. */
export function subscribeNativeImProfile(
  scope: string,
  userId: string,
  listener: () => void,
): () => void {
  let told = peekNativeImProfile(scope, userId);
  return profiles.subscribe(() => {
    const profile = peekNativeImProfile(scope, userId);
    if (profile === told) return;
    told = profile;
    listener();
  });
}

/** Takes what a message tells of its sender. */
export function seedNativeImSenderDisplay(
  scope: string,
  userId: string,
  display: unknown,
  source: NativeImLabelSource,
): void {
  const key = privateResourceKey(scope, userId);
  seedSenderLabel(key, userId, display, source, Boolean(profiles.read(key)));
}

/** Of all scopes. */
export function invalidateNativeImProfiles(userIds: readonly string[]): void {
  const isOfThem = (key: string) => userIds.includes(JSON.parse(key)[1]);
  profiles.invalidateWhere(isOfThem);
  senderLabels.invalidateWhere(isOfThem);
}

function senderLabel(scope: string, userId: string): NativeImProfile | undefined {
  const key = privateResourceKey(scope, userId);
  return viewSenderLabel(key, profiles.peek(key), Boolean(profiles.read(key)));
}

function isForced({ force, bypassCooldown }: NativeImHydrationOptions): boolean {
  return Boolean(force && bypassCooldown);
}

import { type ImMessageSenderDisplay, parseImMessageSenderDisplay } from '@/im/model/senderDisplay';
import { isSameProfile, type NativeImProfile } from '../../requests/nativeImProfile';
import { NativeImResourceCache } from './resourceCache';

/** Whether the message has just been sent, or comes from the history. */
export type NativeImLabelSource = 'live' | 'replay';

/** How a user looked when they sent a message. */
interface NativeImSenderLabel {
  readonly observedAt: number;
  readonly source: NativeImLabelSource;
  readonly label: NativeImProfile;
}

const FRESH_MS = 300_000;
const MAX_USERS = 600;

/** By the keys of the profiles. */
export const senderLabels = new NativeImResourceCache<NativeImSenderLabel>(FRESH_MS, MAX_USERS);

/** What was last made of a label, so that the same profile gives the same record again. */
const projections = new WeakMap<
  NativeImProfile,
  { readonly base: NativeImProfile; readonly projection: NativeImProfile }
>();

/**
 * The profile as the latest message shows it; undefined when no message has told. What a message of the
 * history tells gives way to a fresh profile.
 */
export function viewSenderLabel(
  key: string,
  profile: NativeImProfile | null | undefined,
  isProfileFresh: boolean,
): NativeImProfile | undefined {
  const entry = senderLabels.read(key);
  if (!entry) return undefined;
  if (!profile) return entry.label;
  return entry.source === 'replay' && isProfileFresh ? profile : project(entry.label, profile);
}

function project(label: NativeImProfile, base: NativeImProfile): NativeImProfile {
  const known = projections.get(label);
  if (known?.base === base) return known.projection;
  const { name, nickname, portraitUri, selectedAvatarFrame } = label;
  const projection = {
    ...base,
    name,
    nickname,
    portraitUri,
    selectedAvatarFrame,
    publicUid: label.publicUid || base.publicUid,
    socialUid: label.socialUid || base.socialUid,
  };
  projections.set(label, { base, projection });
  return projection;
}

/** Takes what a message tells of its sender, unless something newer is known. */
export function seedSenderLabel(
  key: string,
  userId: string,
  value: unknown,
  source: NativeImLabelSource,
  hasFreshProfile: boolean,
): void {
  const display = parseImMessageSenderDisplay(value, userId);
  if (!display) return;
  const current = senderLabels.peek(key);
  if (source === 'replay' && (hasFreshProfile || current?.source === 'live')) return;
  const observedAt = Date.parse(display.observedAt);
  if (!current || observedAt > current.observedAt) {
    const label = toLabel(display);
    const isSame = current && isSameProfile(current.label, label);
    senderLabels.write(key, { observedAt, source, label: isSame ? current.label : label });
  } else if (observedAt === current.observedAt && source !== current.source) {
    senderLabels.write(key, { ...current, source });
  }
}

function toLabel(display: ImMessageSenderDisplay): NativeImProfile {
  const { userId, name, nickname, portraitUri, publicUid, socialUid, selectedAvatarFrame } =
    display;
  return {
    userId,
    name,
    nickname,
    portraitUri,
    publicUid,
    socialUid,
    selectedAvatarFrame,
    address: '',
    aLevel: null,
    personalHashrate: '',
  };
}

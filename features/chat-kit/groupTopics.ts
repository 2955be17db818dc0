/*
 * Turns what is known of a group's topic into an icon, a text key for its visibility, a flag and
 * whether it can be opened. Each function is pure and reads only the topic or code that it is
 * given.
 */
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import Hash from 'lucide-react-native/icons/hash';
import Megaphone from 'lucide-react-native/icons/megaphone';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import type { IconGlyph } from '@/ui/toolkit/Icon';

/** What the badges of a group's topic show. */
export interface GroupTopicLook {
  readonly title: string;
  /** The group's own chat. */
  readonly legacyDefault?: boolean;
  readonly template: 'discussion' | 'announcement' | 'staff' | 'identity';
  readonly access: { readonly read: { readonly mode: 'members' | 'moderators' | 'titles' } };
  readonly profile?: {
    readonly portraitUri?: string;
    readonly region?: { readonly countryCode: string };
  };
  readonly memberCount?: number;
  readonly joined?: boolean;
  readonly canRead: boolean;
  readonly canJoin?: boolean;
}

const ICONS: Readonly<Record<GroupTopicLook['template'], IconGlyph>> = {
  discussion: Hash,
  announcement: Megaphone,
  staff: ShieldCheck,
  identity: BadgeCheck,
};
/** From a capital letter to the sign that makes half a flag. */
const TO_REGIONAL_INDICATOR = 127_397;

/**
 * Without a topic, or with the group's own chat, the template isn't looked at. A template outside
 * the four would give undefined at run time.
 */
export function groupTopicIcon(topic: GroupTopicLook | undefined): IconGlyph | undefined {
  return !topic || topic.legacyDefault ? MessageCircle : ICONS[topic.template];
}

/**
 * Only `members` counts as public; `moderators` and `titles` both read as private.
 */
export function groupTopicVisibilityKey({ access }: GroupTopicLook) {
  return access.read.mode === 'members' ? 'groupTopicProfile.public' : 'groupTopicProfile.private';
}

/** Empty for what is no country's code. */
export function groupTopicFlag(countryCode = ''): string {
  // Lower-case letters have to be kept out, as the shift would carry them past the regional
  // indicators.
  if (!/^[A-Z]{2}$/.test(countryCode)) return '';
  // For `JP`, 74 and 80 become 127471 and 127477, two signs that are drawn together as one flag.
  const signs = [...countryCode].map((letter) => letter.charCodeAt(0) + TO_REGIONAL_INDICATOR);
  return String.fromCodePoint(...signs);
}

export function canOpenGroupTopic({ canRead, canJoin }: GroupTopicLook): boolean {
  return canRead || canJoin === true;
}

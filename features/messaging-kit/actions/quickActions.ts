/*
 * Holds one fixed table of shortcuts for messaging and narrows it to what the current user may
 * see. An entry may carry a rule over the capabilities and the group lifecycle flag;
 * listQuickActions runs those rules and keeps the table's order. Nothing is cached, so a caller
 * asks again when either input changes.
 */
import Archive from 'lucide-react-native/icons/archive';
import Bell from 'lucide-react-native/icons/bell';
import Bookmark from 'lucide-react-native/icons/bookmark';
import Inbox from 'lucide-react-native/icons/inbox';
import QrCode from 'lucide-react-native/icons/qr-code';
import Radio from 'lucide-react-native/icons/radio';
import ScanLine from 'lucide-react-native/icons/scan-line';
import Search from 'lucide-react-native/icons/search';
import User from 'lucide-react-native/icons/user';
import UserSearch from 'lucide-react-native/icons/user-search';
import Users from 'lucide-react-native/icons/users';
import Wallet from 'lucide-react-native/icons/wallet';
import type { ImCapabilities } from '@/im/requests/capabilityRecord';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { IconGlyph } from '@/ui/toolkit/Icon';

export interface QuickAction {
  readonly key: string;
  readonly icon: IconGlyph;
  readonly labelKey: MessageKey;
  /** Where it leads; the making of a group is a sheet. */
  readonly href?: string;
}

/**
 * Adds the condition to an entry inside this module; the list is handed out as QuickAction, so
 * callers' types don't show it.
 */
interface QuickActionRule extends QuickAction {
  /**
   * An entry without this is offered to everybody.
   */
  readonly isOffered?: (capabilities: ImCapabilities, hasGroupLifecycle: boolean) => boolean;
}

/**
 * Compares with exactly 1: a missing version, or a higher one, hides the entries that depend on
 * it.
 */
const isGoverned = ({ governanceVersion }: ImCapabilities) => governanceVersion === 1;

/**
 * The order here is the order that callers receive. An entry without an href has to be handled by
 * its key, as with 'create-group'.
 */
const ACTIONS: readonly QuickActionRule[] = [
  { key: 'favorites', icon: Bookmark, labelKey: 'social.favorites', href: '/im/social/favorites' },
  {
    key: 'governance-notifications',
    icon: Bell,
    labelKey: 'imGovernanceHome.managementNotifications',
    href: '/im/governance-notifications',
    isOffered: isGoverned,
  },
  {
    key: 'message-requests',
    icon: Inbox,
    labelKey: 'imGovernanceHome.messageRequestsEntry',
    href: '/im/requests',
    isOffered: isGoverned,
  },
  {
    key: 'closed-groups',
    icon: Archive,
    labelKey: 'imGovernanceHome.closedGroupsEntry',
    href: '/im/groups/closed',
    // Needs both: the governance version alone isn't enough for closed groups.
    isOffered: (capabilities, hasGroupLifecycle) => isGoverned(capabilities) && hasGroupLifecycle,
  },
  { key: 'my-profile', icon: User, labelKey: 'imProfile.myProfile', href: '/im/profile/edit' },
  {
    key: 'packet-wallet',
    icon: Wallet,
    labelKey: 'social.redPacketWallet',
    href: '/im/red-packets?action=wallet',
    isOffered: ({ wallet }) => wallet,
  },
  { key: 'scan', icon: ScanLine, labelKey: 'social.qrScan', href: '/im/scan' },
  { key: 'my-qr', icon: QrCode, labelKey: 'social.qrMyCode', href: '/im/social/qr' },
  {
    key: 'friends',
    icon: UserSearch,
    labelKey: 'social.addFriends',
    href: '/im/search/friends',
  },
  { key: 'groups', icon: Search, labelKey: 'social.findGroups', href: '/im/search/groups' },
  { key: 'create-group', icon: Users, labelKey: 'social.startGroupChat' },
  {
    key: 'live',
    icon: Radio,
    labelKey: 'social.liveHostAction',
    href: '/im/live?action=create',
    isOffered: ({ live }) => live,
  },
];

/** What the user can do from messaging's home pages. */
export function listQuickActions(
  capabilities: ImCapabilities,
  hasGroupLifecycle: boolean,
): readonly QuickAction[] {
  // The fallback applies only where there is no rule; a rule that answers false still removes its
  // entry. With governanceVersion 1 and the lifecycle flag, wallet and live all false, 9 of the 12
  // entries remain: the 7 without a rule and the 2 that ask for governance alone.
  return ACTIONS.filter(({ isOffered }) => isOffered?.(capabilities, hasGroupLifecycle) ?? true);
}

/*
 * Maps a management right to its icon and to the message keys of its name and hint. It gives keys,
 * not texts, so the caller translates them: members leads to imGovernance.capabilities.members.
 */
import '@/ui/i18n/messages/groupRules';
import FileText from 'lucide-react-native/icons/file-text';
import Megaphone from 'lucide-react-native/icons/megaphone';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Radio from 'lucide-react-native/icons/radio';
import UserPlus from 'lucide-react-native/icons/user-plus';
import Users from 'lucide-react-native/icons/users';
import type { GroupManagementCapability } from '@/im/requests/groups/managementCapabilities';
import type { IconGlyph } from '@/ui/toolkit/Icon';

/**
 * The satisfies check makes the compiler demand an icon for each capability, so a new one can't go
 * without its entry here.
 */
const ICONS = {
  members: Users,
  content: MessageSquare,
  profile: FileText,
  invites: UserPlus,
  channels: Megaphone,
  activities: Radio,
} satisfies Record<GroupManagementCapability, IconGlyph>;

/** How a right of an administrator is shown. */
export const groupManagementCapabilityInfo = (capability: GroupManagementCapability) => ({
  labelKey: `imGovernance.capabilities.${capability}` as const,
  descriptionKey: `imGovernance.capabilityHints.${capability}` as const,
  icon: ICONS[capability],
});

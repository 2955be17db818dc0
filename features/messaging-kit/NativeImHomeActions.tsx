/*
 * Puts a plus button on the page that opens a menu of quick actions. The entries come from the
 * user's capabilities and a config flag: those with an address navigate, the others open the sheet
 * for a new group. That sheet stays mounted here and is shown by one flag; when it reports a
 * group, the flag drops, the session refreshes and the group's page opens.
 */
import '@/ui/i18n/messages/messagingActions';
import { type Href, router } from 'expo-router';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';
import { GROUP_LIFECYCLE_ENABLED } from '@/config/messaging';
import { useImCapabilities } from '@/im/session/useImCapabilities';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { listQuickActions } from './actions/quickActions';
import { imHomeStyles } from './imHomeStyles';
import { Menu } from './Menu';
import { NativeImCreateGroupSheet } from './NativeImCreateGroupSheet';

/** The "+" of messaging's home pages, and all that it leads to. */
export function NativeImHomeActions() {
  const t = useT();
  const capabilities = useImCapabilities();
  const { payload, connection, refresh } = useNativeImFields('payload', 'connection', 'refresh');
  const [isCreating, setCreating] = useState(false);
  const permissions = payload?.permissions;
  // Needs both a connection and an explicit yes. Without a payload the permissions are undefined,
  // the comparison gives false, and the live entry is greyed out.
  const canHost = connection === 'connected' && permissions?.liveEnabled === true;

  const items = listQuickActions(capabilities, GROUP_LIFECYCLE_ENABLED).map(
    ({ key, icon, labelKey, href }) => ({
      key,
      icon,
      label: t(labelKey),
      disabled: key === 'live' && !canHost,
      // An entry without an href ends up at the creation sheet, so a new action that has no
      // address needs a case of its own here.
      onPress: () => (href ? router.push(href as Href) : setCreating(true)),
    }),
  );
  const openGroup = (groupId: string) => {
    setCreating(false);
    // Not awaited, so the group's page opens without waiting for the session's data.
    void refresh();
    router.push({ pathname: '/im/groups/[groupId]', params: { groupId } });
  };
  return (
    <>
      <Menu
        title={t('social.messageQuickActions')}
        items={items}
        renderTrigger={(trigger) => (
          <Pressable
            {...trigger}
            accessibilityLabel={t('social.messageQuickActions')}
            className="active:opacity-70"
            style={imHomeStyles.headerAction}
          >
            <Icon as={Plus} size={20} className="text-brand-action-icon" />
          </Pressable>
        )}
      />
      <NativeImCreateGroupSheet
        open={isCreating}
        isPlatformAdmin={permissions?.isAdmin === true}
        onClose={() => setCreating(false)}
        onCreated={openGroup}
      />
    </>
  );
}

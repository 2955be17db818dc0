/*
 * Puts a short menu of management actions above the microphone panel. An entry without a handler
 * is left out, and the panel's review, disconnect and clear actions are wrapped so that the tools
 * close first. The panel's other props pass through as they came.
 */
import '@/ui/i18n/messages/liveControls';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Send from 'lucide-react-native/icons/send';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import UsersRound from 'lucide-react-native/icons/users-round';
import { View } from 'react-native';
import { getMarudoMiningUrl } from '@/config/activityPages';
import { MARUDO_COMMUNITY_GROUP_IDS } from '@/config/messaging';
import type { ImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { useT } from '@/ui/i18n/t';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import {
  NativeImLiveMicRequestPanel,
  type NativeImLiveMicRequestPanelProps,
} from './NativeImLiveMicRequestPanel';

interface NativeImLiveManagementPanelProps extends NativeImLiveMicRequestPanelProps {
  room: ImLiveRoomAccess;
  onCloseTools: () => void;
  /**
   * Leaving out this handler, or the one below, removes its entry from the menu.
   */
  onManagePresenters?: () => void;
  onManageAdmins?: () => void;
}

/** What managers of a room do, at the foot of its tools. */
export function NativeImLiveManagementPanel(props: NativeImLiveManagementPanelProps) {
  // What is left in panel is handed on whole, so a new prop of the microphone panel needs no
  // change here.
  const { room, onCloseTools, onManagePresenters, onManageAdmins, ...panel } = props;
  const t = useT();
  const { actionSurface } = useBrandTokens();
  const openMarudoLivePost = () => {
    // The id is encoded so that it stays one query value: "a&b" becomes a%26b instead of starting
    // another parameter.
    const url = `${getMarudoMiningUrl()}?view=community&livePost=${encodeURIComponent(room.id)}`;
    // Comes before the push, so the tools are already told to close when the browser page arrives.
    onCloseTools();
    router.push({ pathname: '/dapp-browser', params: { url } });
  };
  // A room that may not be posted gives false here, and a missing handler gives undefined. The
  // flatMap drops both, which also leaves onPress typed as a function for the list.
  const entries = [
    { icon: Send, label: t('social.livePostAction'), onPress: mayPost(room) && openMarudoLivePost },
    { icon: UsersRound, label: t('social.livePresentersManage'), onPress: onManagePresenters },
    { icon: ShieldCheck, label: t('social.liveAdminTitle'), onPress: onManageAdmins },
  ].flatMap(({ onPress, ...entry }) => (onPress ? [{ ...entry, onPress }] : []));
  return (
    <View className="gap-[12px] pt-[4px]">
      {entries.length > 0 ? (
        <View className="rounded-[16px] px-[14px]" style={{ backgroundColor: actionSurface }}>
          {entries.map(({ icon, label, onPress }, index) => (
            <ListItem
              key={label}
              leading={<Icon as={icon} size={20} />}
              title={<Text bold>{label}</Text>}
              trailing={<Icon as={ChevronRight} size={18} />}
              separator={index < entries.length - 1}
              onPress={onPress}
            />
          ))}
        </View>
      ) : null}
      <NativeImLiveMicRequestPanel
        {...panel}
        onReview={(request, action) => {
          // These wrappers stand after the spread, or the panel's own handlers would win. Changing
          // a microphone, opening a profile and inviting are not wrapped.
          onCloseTools();
          panel.onReview(request, action);
        }}
        onDisconnect={(userId) => {
          onCloseTools();
          panel.onDisconnect(userId);
        }}
        onClear={() => {
          onCloseTools();
          panel.onClear();
        }}
      />
    </View>
  );
}

/** Only what is on air in the Chinese community's group. */
function mayPost({ type, broadcastStatus, sourceGroupIds }: ImLiveRoomAccess): boolean {
  // A room can have several source groups; one match is enough.
  const isOnAir = type === 'group' && broadcastStatus === 'live';
  return isOnAir && sourceGroupIds.includes(MARUDO_COMMUNITY_GROUP_IDS.zh);
}

/*
 * Draws one found user as a row: avatar and name open the user, a text button follows, an icon
 * starts a chat, and hits by uid or address get a second line that copies the value. The row
 * changes nothing itself and reports presses through its callbacks. What the follow button says
 * comes from `followKey`, unless `hasFailed` overrules it with a retry label.
 */
import '@/ui/i18n/messages/messageSearch';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/relationships';
import Copy from 'lucide-react-native/icons/copy';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import { View } from 'react-native';
import type { MessageSearchUser } from '@/im/model/contacts/searchRecords';
import type { SearchRelationship } from '@/im/session/contacts/searchRelations';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { NativeImSearchHighlight } from './NativeImSearchHighlight';
import { SearchRowAction } from './SearchRowAction';
import type { UserRowKind } from './searchRows';

interface UserResultProps {
  /**
   * 'uid' and 'address' rows get the copy line; a 'user' row shows a shortened address under the
   * name instead, if there is one.
   */
  kind: UserRowKind;
  user: MessageSearchUser;
  query: string;
  /** What the user calls them. */
  name: string;
  live: boolean;
  /** Undefined until the service has told. */
  relationship: SearchRelationship | undefined;
  /** The service didn't tell. */
  hasFailed: boolean;
  busy: boolean;
  onOpen: () => void;
  /**
   * Serves as retry too: after a failure the button has another label but calls this same
   * callback, so the receiver must tell the two cases apart.
   */
  onFollow: () => void;
  onChat: () => void;
  onCopy: (value: string) => void;
}

export function UserResult(props: UserResultProps) {
  const { kind, user, query, name, relationship, hasFailed, busy } = props;
  const t = useT();
  const { address, publicUid, socialUid, portraitUri } = user;
  // A 'user' row also gets the uid here, without effect, since its copy line isn't drawn.
  const value = kind === 'address' ? address : publicUid;
  // Neither an answer nor a failure means the answer is still awaited, and the button stays
  // locked. A failure unlocks it so that the retry can be pressed, though an empty `socialUid` or
  // `busy` locks it even then.
  const isUnknown = !relationship && !hasFailed;
  // The copy line is indented by 52px, the 40px avatar plus the 12px gap, so that it starts below
  // the name. Change these three together.
  return (
    <View className="py-[8px]">
      <View className="flex-row items-center gap-[4px]">
        <Pressable
          accessibilityLabel={name}
          className="min-h-[44px] min-w-0 flex-1 flex-row items-center gap-[12px] active:opacity-70"
          onPress={props.onOpen}
        >
          <ImAvatar
            name={name}
            uri={portraitUri}
            fallbackAddress={address}
            size={40}
            isLive={props.live}
          />
          <View className="min-w-0 flex-1 gap-[2px]">
            <NativeImSearchHighlight value={name} query={query} />
            {publicUid ? (
              <NativeImSearchHighlight muted value={`UID ${publicUid}`} query={query} />
            ) : null}
            {kind === 'user' && address ? (
              <NativeImSearchHighlight muted value={shorten(address)} query={query} />
            ) : null}
          </View>
        </Pressable>
        <SearchRowAction
          label={t(hasFailed ? 'social.retry' : followKey(relationship))}
          subject={name}
          tone={relationship?.following ? 'secondary' : 'accent'}
          disabled={busy || isUnknown || socialUid === ''}
          onPress={props.onFollow}
        />
        <Pressable
          accessibilityLabel={t('social.messageUser', { name })}
          className="min-h-[44px] w-[36px] items-center justify-center active:opacity-70"
          onPress={props.onChat}
        >
          <Icon as={MessageCircle} size={20} className="text-brand-accent" />
        </Pressable>
      </View>
      {kind === 'user' ? null : (
        <Pressable
          accessibilityLabel={t('social.messageUpgradeCopy')}
          className="ml-[52px] min-h-[44px] flex-row items-center gap-[8px] active:opacity-70"
          onPress={() => props.onCopy(value)}
        >
          <Text size="sm" className="min-w-0 shrink text-fg-secondary">
            {value}
          </Text>
          <Icon as={Copy} size={14} className="text-fg-muted" />
        </Pressable>
      )}
    </View>
  );
}

function followKey(relationship: SearchRelationship | undefined): MessageKey {
  // Appears on a locked button, since a missing relationship without a failure locks it.
  if (!relationship) return 'social.searchLoading';
  // Tested before `following`: somebody with both flags set is shown as mutual, not merely as
  // followed.
  if (relationship.friend) return 'social.mutualFollowing';
  if (relationship.following) return 'social.alreadyFollowing';
  // Here the user doesn't follow them yet; the wording depends on whether they follow the user.
  return relationship.follower ? 'social.followBack' : 'social.followAction';
}

function shorten(address: string): string {
  // Keeps six characters in front and four at the end: "0x1234567890abcdef" becomes "0x1234…cdef".
  // Below ten characters the two parts overlap and repeat some of the text.
  return `${address.slice(0, 6)}…${address.slice(-4)}`;
}

/*
 * Lists pending friend applications with buttons to refuse or accept each. The applications and
 * the applicants' profiles come from the messaging session's state, while the decision itself is
 * left to the caller: a press travels from DecisionButton through ApplicationRow, which adds the
 * action, to FriendApplications, which adds the user id. The caller answers through decidingId and
 * error.
 */
import '@/ui/i18n/messages/groupRequests';
import '@/ui/i18n/messages/socialUsers';
import Check from 'lucide-react-native/icons/check';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { type ImRecord, recordsIn } from '@/im/requests/answers';
import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';
import { listPendingApplications } from './pendingApplications';

interface FriendApplicationsProps {
  /** Who is being answered. */
  decidingId: string | null;
  /**
   * Text ready to show, not a message key; it stands above the rows, not beside the one it
   * concerns.
   */
  error: string | null;
  onDecide: (userId: string, action: 'accept' | 'refuse') => void;
}

/** Those who would like to be the user's friends; nothing when there is nobody. */
export function FriendApplications({ decidingId, error, onDecide }: FriendApplicationsProps) {
  const applications = useNativeImSelector((state) => state.friendApplications);
  const { errorAccent } = useBrandTokens();
  // Asks for the profiles of all applications held, not just the pending ones drawn below. The
  // rows read the results from the state themselves.
  useNativeImProfilesOf(applications.map((application) => recordText(application, 'otherUserId')));
  return (
    <View>
      {error ? (
        <Text role="alert" style={[styles.error, { color: errorAccent }]}>
          {error}
        </Text>
      ) : null}
      {listPendingApplications(applications).map((application) => {
        // Serves as the row's key and as the id that is decided on, so two pending applications
        // with the same id would clash.
        const userId = recordText(application, 'otherUserId');
        return (
          <ApplicationRow
            key={userId}
            userId={userId}
            reason={lastReasonOf(application)}
            disabled={decidingId === userId}
            onDecide={(action) => onDecide(userId, action)}
          />
        );
      })}
    </View>
  );
}

interface ApplicationRowProps {
  userId: string;
  reason: string;
  /**
   * True only for the row being answered; the others can still be pressed.
   */
  disabled: boolean;
  onDecide: (action: 'accept' | 'refuse') => void;
}

function ApplicationRow({ userId, reason, disabled, onDecide }: ApplicationRowProps) {
  const t = useT();
  const { accentHighlight, sheetBorder } = useBrandTokens();
  // Undefined as long as no profile is held for this user. The row is drawn all the same, with its
  // name then worked out from the bare id.
  const profile = useNativeImSelector(({ profiles }) => profiles.get(userId));
  const address = recordText(profile, 'address');
  const name = useNativeImContactName(profile ?? { userId }, address);
  return (
    <View className="min-h-[80px] flex-row items-center gap-[12px] px-[16px] py-[12px]">
      <ImAvatar
        userId={userId}
        name={name}
        uri={recordText(profile, 'portraitUri')}
        fallbackAddress={address}
        size={40}
      />
      <View className="min-w-0 flex-1">
        <Text size="sm" numberOfLines={2} className="font-semibold">
          {name}
        </Text>
        <Text size="sm" numberOfLines={2} className="text-fg-muted">
          {reason || t('social.legacyRequestReceived')}
        </Text>
      </View>
      <DecisionButton
        icon={X}
        label={t('social.declineRequestFor', { name })}
        disabled={disabled}
        onPress={() => onDecide('refuse')}
      />
      <DecisionButton
        icon={Check}
        color={accentHighlight}
        label={t('social.acceptRequestFor', { name })}
        disabled={disabled}
        onPress={() => onDecide('accept')}
      />
      <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
    </View>
  );
}

interface DecisionButtonProps {
  icon: IconGlyph;
  /**
   * Given for accepting only; refusing leaves the icon to the colour of its class.
   */
  color?: string;
  label: string;
  disabled: boolean;
  onPress: () => void;
}

function DecisionButton({ icon, color, label, disabled, onPress }: DecisionButtonProps) {
  return (
    <Pressable
      accessibilityLabel={label}
      disabled={disabled}
      className="h-[44px] w-[44px] items-center justify-center rounded-[14px] bg-brand-action-surface active:opacity-70 disabled:opacity-50"
      onPress={onPress}
    >
      <Icon as={icon} size={20} color={color} className="text-fg-secondary" />
    </Pressable>
  );
}

/**
 * Of several reasons only the last in the list is shown. Where the text comes out empty, the row
 * puts a standard line in its place.
 */
function lastReasonOf(application: ImRecord): string {
  return recordText(recordsIn(application, 'reasons').at(-1), 'reason');
}

/**
 * The divider's left of 68 is the row's padding of 16, the avatar's 40 and the gap of 12, so the
 * line starts below the name. Change them together.
 */
const styles = StyleSheet.create({
  error: { fontSize: 11, lineHeight: 16, paddingHorizontal: 16, paddingVertical: 4 },
  divider: {
    position: 'absolute',
    left: 68,
    right: 0,
    bottom: 0,
    height: StyleSheet.hairlineWidth,
  },
});

/*
 * Draws the sheet in which the user searches their contacts, picks some and sends the invitations.
 * `useNativeImGroupInvite` supplies the state and the actions, and this component turns them into
 * a search field, the chips of the selection, the candidate rows and a send button. Search field
 * and lists scroll together, while the error and the send button stay below them. A press on a row
 * or a chip goes to the same `toggle`, so the two views of the selection can't drift apart.
 */
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/groupInvite';
import Search from 'lucide-react-native/icons/search';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { ImScreenState } from '../../../messaging-kit/ImScreenState';
import { useNativeImCachedPresence } from '../people/useNativeImCachedPresence';
import { useSheetRoom } from '../useSheetRoom';
import { InviteCandidateRow } from './InviteCandidateRow';
import { InviteSelection } from './InviteSelection';
import { useNativeImGroupInvite } from './useNativeImGroupInvite';

interface NativeImGroupInviteSheetProps {
  groupId: string;
  /** Whom the page knows to be in the group. */
  memberIds: readonly string[];
  /**
   * Called by the header and the shell, and also after a send that got through.
   */
  onClose: () => void;
  onInvited: () => void;
}

/**
 * The largest part of the window's height that the sheet may take.
 */
const MAX_SHARE = 0.8;

/** Picks people whom the user follows. Open for as long as it is drawn. */
export function NativeImGroupInviteSheet(props: NativeImGroupInviteSheetProps) {
  const { groupId, memberIds, onClose, onInvited } = props;
  const t = useT();
  const { errorAccent } = useBrandTokens();
  // Gives the presence for each row out of what is cached; rows don't load it themselves.
  const onlineOf = useNativeImCachedPresence();
  // The account key becomes the scope under which presence from loaded contacts is written.
  const invite = useNativeImGroupInvite(groupId, memberIds, useNativeImAccountKey());
  // `candidates` has already been narrowed by the search, so the text about no eligible contacts
  // also appears when the query matches nobody. Load more and retry both call `load` without a
  // reset: a failed page left the offset alone, and so the same page is asked for again.
  const { candidates, selected, selectionLimit, loading, busy, error } = invite;
  // A set, so that each row finds out whether it is selected without going through the whole
  // selection.
  const selectedIds = new Set(selected.map(({ userId }) => userId));
  // Disables just the rows that aren't selected. At the limit a pick can still be taken back to
  // make room.
  const isFull = selected.length >= selectionLimit;
  // The smaller of the two bounds holds: in a window 800 high the share gives 640, but a room of
  // 600 would win. `Math.min` evaluates both arguments, so both hooks run in each render.
  const maxHeight = Math.min(useWindowDimensions().height * MAX_SHARE, useSheetRoom());

  // The callback runs when the send has got through, first telling the page and then closing.
  // After a failure the sheet stays open with the error and those who haven't been invited yet.
  const send = () =>
    invite.send(() => {
      onInvited();
      onClose();
    });
  return (
    <SheetShell isOpen scrollable={false} onClose={onClose} contentStyle={{ maxHeight }}>
      <SheetHeader title={t('social.groupInviteMembers')} onClose={onClose} noBorder />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        contentContainerClassName="gap-[10px] px-[16px] pb-[8px]"
      >
        <Input>
          <View className="pl-[12px]">
            <Icon as={Search} size={16} className="text-fg-muted" />
          </View>
          <InputField
            value={invite.query}
            placeholder={t('common.search')}
            accessibilityLabel={t('common.search')}
            autoCorrect={false}
            style={styles.search}
            onChangeText={invite.setQuery}
          />
        </Input>
        <Text size="xs" className="text-fg-muted">
          {t('social.groupInviteWindowHint')}
        </Text>
        <InviteSelection
          selected={selected}
          limit={selectionLimit}
          disabled={busy}
          onRemove={invite.toggle}
        />
        {candidates.map(({ user }) => {
          const isSelected = selectedIds.has(user.userId);
          return (
            <InviteCandidateRow
              key={user.userId}
              user={user}
              online={onlineOf(user)}
              isMember={invite.isMember(user.userId)}
              isSelected={isSelected}
              disabled={busy || (isFull && !isSelected)}
              onPress={() => invite.toggle(user.userId)}
            />
          );
        })}
        {loading ? <ImScreenState compact loading message={t('common.loading')} /> : null}
        {!loading && !error && candidates.length === 0 ? (
          <Text className="py-[16px] text-center text-fg-secondary">
            {t('social.groupNoEligibleContacts')}
          </Text>
        ) : null}
        {invite.hasMore && !loading ? (
          <AppButton
            text={t('social.groupContactsLoadMore')}
            variant="outline"
            disabled={busy}
            onPress={() => void invite.load()}
          />
        ) : null}
        {error && !busy ? (
          <AppButton
            text={t('social.retry')}
            variant="outline"
            disabled={loading}
            onPress={() => void invite.load()}
          />
        ) : null}
      </ScrollView>
      <View className="gap-[8px] px-[16px] pt-[10px]">
        {error ? (
          <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
            {t(error, { limit: selectionLimit })}
          </Text>
        ) : null}
        <AppButton
          text={t('social.groupInviteSelected', { count: selected.length })}
          loading={busy}
          disabled={busy || loading || selected.length === 0}
          onPress={() => void send()}
        />
      </View>
    </SheetShell>
  );
}

/**
 * `flexShrink` lets the list give way within `maxHeight`, so a long list scrolls instead of
 * pushing the send button out of the sheet.
 */
const styles = StyleSheet.create({ search: { fontSize: 12 }, list: { flexShrink: 1 } });

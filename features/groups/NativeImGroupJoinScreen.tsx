/*
 * Shows a preview of a group and lets the user enter it, ask for its status again or go to the
 * list of group requests. The screen draws the frame and the gate, and the inner component gets
 * the preview, the flags and the actions from one hook. The join status in the preview decides
 * both the label of the first row and whether it can be pressed.
 */
import '@/ui/i18n/messages/groupJoining';
import { router } from 'expo-router';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { ImAvatar } from '../messaging-kit/ImAvatar';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { ImScreenState } from '../messaging-kit/ImScreenState';
import { ImSettingsRow } from '../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../messaging-kit/ImSettingsSection';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { recordText } from '../messaging-kit/recordText';
import { entryActionKey } from './joining/entryActionKey';
import { useGroupEntry } from './joining/useGroupEntry';

interface NativeImGroupJoinScreenProps {
  groupId: string;
}

/** A group as somebody sees it who isn’t in it, and the way in. */
export function NativeImGroupJoinScreen({ groupId }: NativeImGroupJoinScreenProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  return (
    <Box
      className="flex-1 bg-brand-page-bg"
      style={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
    >
      <ImDetailHeader title={t('social.groupQrCode')} />
      <MessagingGate>
        <Entry groupId={groupId} />
      </MessagingGate>
    </Box>
  );
}

function Entry({ groupId }: NativeImGroupJoinScreenProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { preview, loading, joining, error, load, enter } = useGroupEntry(groupId);
  // Only a missing preview gives way to the full-page state. Once there is one, a later failure is
  // shown below the rows and the group stays visible.
  if (!preview) {
    const message = error ?? t('social.groupDetailsLoading');
    return <ImScreenState loading={loading} message={message} onRetry={load} />;
  }
  const { name, joinStatus } = preview;
  // Blocks entering and refreshing while either one runs, so they can't overlap. The way to the
  // requests stays open.
  const isBusy = loading || joining;
  // "joined" is in the list because the same row also serves members. Any other status, such as
  // "syncing", leaves the row visible but disabled, and the refresh row is then the way to get a
  // newer status.
  const canEnter = ['joined', 'available', 'invited'].includes(joinStatus);
  return (
    <ScrollView contentContainerClassName="gap-[16px] p-[16px]">
      <View className="items-center gap-[8px] py-[16px]">
        <ImAvatar kind="group" uri={recordText(preview, 'portraitUri')} name={name} size={64} />
        <Text size="lg" className="text-center font-semibold">
          {name}
        </Text>
        <Text size="sm" selectable className="text-fg-muted">
          {recordText(preview, 'groupNo')}
        </Text>
      </View>
      {joinStatus === 'syncing' ? (
        <Text size="sm" className="text-center text-fg-secondary">
          {t('social.groupJoinSyncingRetry')}
        </Text>
      ) : null}
      <ImSettingsSection>
        <ImSettingsRow
          label={t(entryActionKey(preview))}
          disabled={isBusy || !canEnter}
          onPress={() => void enter()}
        />
        <ImSettingsRow
          label={t('social.groupJoinRefreshStatus')}
          disabled={isBusy}
          onPress={load}
        />
        <ImSettingsRow
          last
          label={t('social.groupRequestsTitle')}
          onPress={() => router.push('/im/contacts/group-requests')}
        />
      </ImSettingsSection>
      {error ? (
        <Text size="sm" accessibilityRole="alert" style={{ color: errorAccent }}>
          {error}
        </Text>
      ) : null}
    </ScrollView>
  );
}

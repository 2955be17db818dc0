/*
 * Lays out the page of one user: who they are, values to copy and, unless it is the user's own
 * page, the remark and the follow and chat actions. One hook supplies the data and the operations;
 * the component turns them into rows and translates the message keys that come back. The remark
 * row opens an editor that the page and the sheet share, so an error shows in one of the two
 * places, not in both at once.
 */
import '@/ui/i18n/messages/contactRemarks';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/messagingIdentity';
import '@/ui/i18n/messages/personalValues';
import '@/ui/i18n/messages/relationships';
import '@/ui/i18n/messages/userProfile';
import { router } from 'expo-router';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Copy from 'lucide-react-native/icons/copy';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import type { ImProfileContext } from '@/im/requests/profiles';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { PageNotice } from '../settings/PageNotice';
import { ProfileActions } from './ProfileActions';
import { ProfileIdentity } from './ProfileIdentity';
import { ProfileSection } from './ProfileSection';
import { RemarkSheet } from './RemarkSheet';
import { useUserProfilePage } from './useUserProfilePage';

interface UserProfileProps {
  userId: string;
  /** The group or topic where the user has met them. */
  context: ImProfileContext | undefined;
  fromLive: boolean;
}

export function UserProfile({ userId, context, fromLive }: UserProfileProps) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const page = useUserProfilePage(userId, context, fromLive);
  const { profile, relationship, loading, busy, editor, reload } = page;
  // Only a missing profile takes over the whole screen. If there is an error with a profile at
  // hand, the page stays and the error goes to the notice at its end.
  if (!profile) {
    // Loading outranks an earlier error; with neither, the user is reported as missing.
    const text = loading
      ? 'social.contactsUpgradeProfileLoading'
      : (page.loadError ?? 'social.contactsUpgradeProfileMissing');
    return <ImScreenState loading={loading} message={t(text)} onRetry={() => void reload()} />;
  }
  // An open sheet shows page.error itself, so the notice stays empty meanwhile. Otherwise
  // page.error goes before page.loadError. The notice offers a retry only for
  // 'social.unableToLoad', because that retry loads the page again and wouldn't repeat another
  // action.
  const problem = editor.isOpen ? null : (page.error ?? page.loadError);
  const copyRows = page.values.map((row) => ({
    ...row,
    icon: Copy,
    hint: t('common.copy'),
    onPress: () => void page.copy(row.value),
  }));
  const remarkRow = {
    label: t('social.chatSettingsRemark'),
    value: editor.remark,
    icon: ChevronRight,
    disabled: busy,
    onPress: () => void editor.open(),
  };
  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-[16px] px-[16px] pt-[4px]"
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      >
        <ProfileIdentity
          profile={profile}
          name={page.name}
          status={relationship?.friend ? t('social.chatSettingsFriends') : ''}
        />
        <ProfileSection rows={copyRows} />
        {page.isOwn ? null : (
          <>
            <ProfileSection rows={[remarkRow]} />
            <ProfileActions
              name={page.name}
              relationship={relationship}
              disabled={busy || editor.saving}
              onFollow={() => void page.toggleFollow()}
              onChat={() => router.push({ pathname: '/im/private/[userId]', params: { userId } })}
            />
          </>
        )}
        <PageNotice
          message={problem ? t(problem) : ''}
          onRetry={problem === 'social.unableToLoad' ? () => void reload(true) : undefined}
        />
      </ScrollView>
      <RemarkSheet editor={editor} error={page.error ? t(page.error) : ''} />
    </>
  );
}

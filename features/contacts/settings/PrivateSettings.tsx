/*
 * Puts the settings page of a private chat together. `usePrivateSettingsPage` supplies one `page`
 * object with data, locks, commands and questions, and the sections share it, so a lock or an open
 * question is the same for all of them. In the user's own chat the follow button and the person
 * section are left out.
 */
import '@/ui/i18n/messages/relationships';
import '@/ui/i18n/messages/chatSettings';
import '@/ui/i18n/messages/contactRemarks';
import '@/ui/i18n/messages/messageRequests';
import '@/ui/i18n/messages/messagingHome';
import '@/ui/i18n/messages/messagingIdentity';
import '@/ui/i18n/messages/messagingKit';
import '@/ui/i18n/messages/onlineVisibility';
import '@/ui/i18n/messages/personalValues';
import '@/ui/i18n/messages/privateChatSettings';
import '@/ui/i18n/messages/privateRequests';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { NativeImContactMetadataSheet } from '../people/NativeImContactMetadataSheet';
import { ClearingSections } from './ClearingSections';
import { ConversationSection } from './ConversationSection';
import { NativeImPrivateSettingsIdentity } from './NativeImPrivateSettingsIdentity';
import { PageNotice } from './PageNotice';
import { PersonSection } from './PersonSection';
import { PrivacySection } from './PrivacySection';
import { usePrivateSettingsPage } from './usePrivateSettingsPage';

export function PrivateSettings({ userId }: { userId: string }) {
  const { bottom } = useSafeAreaInsets();
  // Called once, here; the sections get the result as a prop. Calling the hook again in a section
  // would give that section its own sheet and dialog state.
  const page = usePrivateSettingsPage(userId);
  const { person, isOwn, locks } = page;
  const { relationship } = person;
  // `toggleFollow` takes no direction, so the relationship decides here whether to ask first:
  // ending a follow needs a confirmation, starting one doesn't.
  const follow = () => {
    if (relationship?.following) page.ask('unfollow', () => void person.toggleFollow());
    else void person.toggleFollow();
  };
  // Sheet and dialog stand beside the scroll view, so they don't scroll with the content. The
  // sheet is mounted just while it is open and therefore starts afresh each time. The bottom
  // padding lets the last section scroll clear of the floating tab bar.
  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerClassName="gap-[12px] px-[16px] pt-[4px]"
        contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
      >
        <NativeImPrivateSettingsIdentity
          userId={userId}
          name={page.name}
          profile={person.profile}
          publicUid={page.publicUid}
          relationship={relationship}
          online={page.online}
          isSelf={isOwn}
          isFollowLocked={locks.follow}
          onFollow={follow}
          onCopyUid={() => void page.commands.copy(page.publicUid)}
        />
        <PageNotice message={person.error} onRetry={() => void person.reload()} />
        {isOwn ? null : <PersonSection page={page} />}
        <ConversationSection page={page} />
        <PrivacySection privacy={page.privacy} disabled={locks.privacy} />
        <ClearingSections page={page} />
      </ScrollView>
      {page.isSheetOpen ? (
        <NativeImContactMetadataSheet userId={userId} onClose={() => page.setSheetOpen(false)} />
      ) : null}
      {page.confirmationDialog}
    </>
  );
}

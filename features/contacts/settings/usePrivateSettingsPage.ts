/*
 * Gathers the state and the actions of one private chat's settings into a single object. Session
 * hooks deliver the person, the conversation, the governance and the privacy record, and the name,
 * the online state and the locks are derived from them. The four busy flags are joined and handed
 * to the commands, whose own `clearing` then joins them for the locks. So a change under way in
 * one part locks the whole page.
 */
import { useState } from 'react';
import { getImPublicUid } from '@/im/model/imQrCode';
import { useNativeImContactRemarks } from '@/im/session/contacts/useNativeImContactRemarks';
import { useNativeImPrivateGovernance } from '@/im/session/contacts/useNativeImPrivateGovernance';
import { useNativeImPrivatePrivacy } from '@/im/session/contacts/useNativeImPrivatePrivacy';
import { useNativeImPrivateSettings } from '@/im/session/contacts/useNativeImPrivateSettings';
import { useNativeImSocialPresence } from '@/im/session/presenceHooks';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImConversationSettings } from '@/im/session/useNativeImConversationSettings';
import { useT } from '@/ui/i18n/t';
import { recordText } from '../../messaging-kit/recordText';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { lockSettings } from './settingsLocks';
import { describeQuestion, type SettingsQuestion } from './settingsQuestions';
import { useSettingsCommands } from './useSettingsCommands';

/**
 * Inferred from the hook, so a field added to the returned object is in the type without a second
 * edit.
 */
export type PrivateSettingsPage = ReturnType<typeof usePrivateSettingsPage>;

/** All that the settings of a private chat show and do. */
export function usePrivateSettingsPage(userId: string) {
  const t = useT();
  const isFocused = useNativeImSceneFocus();
  // False as long as there is no payload, so it can turn true in a later render.
  const isOwn = useNativeImSelector(({ payload }) => payload?.userId === userId);
  const person = useNativeImPrivateSettings(userId);
  const conversation = useNativeImConversationSettings('private', userId);
  // The user's own id isn't passed on; the hook is still called, as hooks must be in each render.
  const governance = useNativeImPrivateGovernance(isOwn ? '' : userId);
  const privacy = useNativeImPrivatePrivacy();
  const { displayName, getTags } = useNativeImContactRemarks();
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  const [isSheetOpen, setSheetOpen] = useState(false);

  const { profile, relationship } = person;
  const onlineVisible = governance.state?.onlineVisible;
  // While the page is in front, an unknown onlineVisible gives true here but leaves refreshEnabled
  // false. A known true gives true for both, and false gives false for both.
  const online = useNativeImSocialPresence(
    profile?.socialUid,
    isFocused && onlineVisible !== false,
    { userId, refreshEnabled: onlineVisible === true },
  );
  // Without a profile the name is made from a record that holds the user id alone. The same name
  // goes into the titles of the questions.
  const name = displayName(profile ?? { userId }, recordText(profile, 'address'));
  const publicUid = getImPublicUid(profile);

  // `clearing` can't be part of this, because it comes out of the commands, which need this flag
  // first.
  const isBusy = person.busy || conversation.busy || governance.busy || privacy.busy;
  const commands = useSettingsCommands({ isBusy, conversation, isCurrent: person.isCurrent });
  // What is unknown stays apart from what is false. Without a relationship `blocked` is undefined,
  // which locks follow and block but doesn't by itself lock allowChat.
  const locks = lockSettings({
    busy: isBusy || commands.clearing,
    hasProfile: profile !== undefined,
    hasSocialUid: Boolean(profile?.socialUid),
    verified: person.verified,
    blocked: relationship?.blocked,
    conversationLoading: conversation.loading,
    mutedKnown: conversation.loaded,
    permissionKnown: governance.state !== undefined,
    privacyKnown: privacy.value !== null,
  });

  return {
    userId,
    isOwn,
    online,
    name,
    publicUid,
    tags: getTags(userId),
    person,
    conversation,
    governance,
    privacy,
    commands,
    locks,
    isSheetOpen,
    setSheetOpen,
    // The action is handed over as onConfirm and not run here. The texts are made when the
    // question is asked, with the name of that render.
    ask: (question: SettingsQuestion, onConfirm: () => void) =>
      showNativeImConfirmation({ ...describeQuestion(question, name, t), onConfirm }),
    confirmationDialog,
  };
}

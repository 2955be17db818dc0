/*
 * Draws what the user has set for themselves about a group. Nickname, remark and saving are
 * preferences from the group's settings, while pinning and muting belong to the conversation,
 * which has its own loading, failure and reload. The two halves are therefore enabled and drawn
 * independently.
 */
import '@/ui/i18n/messages/groupTextSheet';
import '@/ui/i18n/messages/chatSettings';
import { useT } from '@/ui/i18n/t';
import { ImInlineNotice } from '../../messaging-kit/ImInlineNotice';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { ImSettingsToggle } from '../../messaging-kit/ImSettingsToggle';
import type { GroupDetails } from './useGroupDetails';

/** How the user has this group. */
export function GroupOwnSection({ details }: { details: GroupDetails }) {
  const t = useT();
  const { settings, conversation, openSheet } = details;
  // Without preferences their three rows are left out, and the two conversation switches still
  // show.
  const { preferences, busy, savePreferences } = settings;
  // Locks the conversation switches only; the preference rows go by busy, so saving one half
  // doesn't hold up the other.
  const isOff = conversation.loading || conversation.busy;
  // An empty nickname or remark falls through to the text for nothing set. The promises of
  // setPinned and setMuted are dropped, so the catch keeps a rejection from going unhandled;
  // conversation.error is what the user sees of it.
  return (
    <ImSettingsSection>
      {preferences ? (
        <>
          <ImSettingsRow
            label={t('social.groupNickname')}
            value={preferences.groupNickname || t('social.groupNothingSet')}
            disabled={busy}
            onPress={() => openSheet({ kind: 'text', field: 'groupNickname' })}
          />
          <ImSettingsRow
            label={t('social.groupRemark')}
            value={preferences.remark || t('social.groupNothingSet')}
            disabled={busy}
            onPress={() => openSheet({ kind: 'text', field: 'remark' })}
          />
          <ImSettingsToggle
            label={t('social.groupSaved')}
            value={preferences.savedToContacts}
            disabled={busy}
            onValueChange={(savedToContacts) => void savePreferences({ savedToContacts })}
          />
        </>
      ) : null}
      <ImSettingsToggle
        label={t('social.chatSettingsPinned')}
        value={conversation.pinned}
        disabled={isOff}
        onValueChange={(pinned) => void conversation.setPinned(pinned).catch(isShown)}
      />
      <ImSettingsToggle
        label={t('social.chatSettingsMuted')}
        value={conversation.muted}
        disabled={isOff}
        last
        onValueChange={(muted) => void conversation.setMuted(muted).catch(isShown)}
      />
      {conversation.error ? (
        <ImInlineNotice message={conversation.error} onRetry={() => void conversation.reload()} />
      ) : null}
    </ImSettingsSection>
  );
}

/** The notice under the switches tells of a failure. */
function isShown(): void {}

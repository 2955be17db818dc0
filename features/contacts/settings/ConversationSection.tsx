/*
 * Shows the switches for muting, pinning and blocking a chat. Muting and pinning are sent at once,
 * while blocking and unblocking each go through `page.ask` first.
 */
import { useT } from '@/ui/i18n/t';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { ImSettingsToggle } from '../../messaging-kit/ImSettingsToggle';
import type { PrivateSettingsPage } from './usePrivateSettingsPage';

/** How the user has this chat. */
export function ConversationSection({ page }: { page: PrivateSettingsPage }) {
  const t = useT();
  // In the user's own chat the block switch is missing, so `isOwn` also makes the pin switch the
  // last one. The block switch reads `person.relationship`: it is off while that is unknown, and a
  // question left unconfirmed changes nothing in the value it shows.
  const { conversation, commands, isOwn, locks, person } = page;
  return (
    <ImSettingsSection>
      <ImSettingsToggle
        label={t('social.chatSettingsDoNotDisturb')}
        value={conversation.muted}
        disabled={locks.mute}
        onValueChange={(muted) => void commands.setMuted(muted)}
      />
      <ImSettingsToggle
        label={t('social.chatSettingsPinned')}
        value={conversation.pinned}
        disabled={locks.pin}
        last={isOwn}
        onValueChange={(pinned) => void commands.setPinned(pinned)}
      />
      {isOwn ? null : (
        <ImSettingsToggle
          label={t('social.chatSettingsBlocked')}
          value={person.relationship?.blocked === true}
          disabled={locks.block}
          last
          onValueChange={(blocked) =>
            page.ask(blocked ? 'block' : 'unblock', () => void person.setBlocked(blocked))
          }
        />
      )}
    </ImSettingsSection>
  );
}

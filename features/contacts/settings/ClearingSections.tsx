/*
 * Offers two ways to clear a private chat: the history and the locally stored media. Each press
 * goes through `page.ask` with the work as a callback, so neither command is started here
 * directly. Errors of the page's commands appear above both, with their retry.
 */
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { PageNotice } from './PageNotice';
import type { PrivateSettingsPage } from './usePrivateSettingsPage';

export function ClearingSections({ page }: { page: PrivateSettingsPage }) {
  const t = useT();
  // Each row has its own lock, so one can be blocked while the other stays usable.
  const { commands, conversation, governance, locks } = page;
  // An older service clears nothing that earlier versions of the app have stored.
  const history =
    governance.legacy && conversation.hasLegacyHistory
      ? ({
          label: 'social.chatSettingsClearNewHistory',
          question: 'clearNew',
          done: 'social.chatSettingsClearNewDone',
        } as const)
      : ({
          label: 'social.privateClearMyHistory',
          question: 'clearAll',
          done: 'social.chatSettingsClearDone',
        } as const);
  return (
    <>
      <PageNotice message={commands.error} onRetry={commands.retry} />
      <ImSettingsSection>
        <ImSettingsRow
          label={t(history.label)}
          danger
          disabled={locks.clearHistory}
          last
          onPress={() => page.ask(history.question, () => void commands.clearHistory(history.done))}
        />
      </ImSettingsSection>
      <ImSettingsSection>
        <ImSettingsRow
          label={t('social.privateClearLocalCache')}
          disabled={locks.emptyMedia}
          last
          onPress={() => page.ask('emptyMedia', () => void commands.emptyMedia())}
        />
      </ImSettingsSection>
    </>
  );
}

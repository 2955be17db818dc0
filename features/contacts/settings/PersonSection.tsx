/*
 * Shows the remark and tags, the recommend row and, where the service supports it, the switch that
 * lets the other person write. The remark row just sets a flag on the page; the sheet itself is
 * drawn by `PrivateSettings`. The notice for governance errors stands outside the supported check,
 * so it can appear without the switch.
 */
import { useT } from '@/ui/i18n/t';
import { ImSettingsRow } from '../../messaging-kit/ImSettingsRow';
import { ImSettingsSection } from '../../messaging-kit/ImSettingsSection';
import { ImSettingsToggle } from '../../messaging-kit/ImSettingsToggle';
import { NativeImRecommendRow } from '../NativeImRecommendRow';
import { PageNotice } from './PageNotice';
import type { PrivateSettingsPage } from './usePrivateSettingsPage';

/** What the user notes about the other person, and whether that person may write. */
export function PersonSection({ page }: { page: PrivateSettingsPage }) {
  const t = useT();
  const { governance, locks, userId } = page;
  // Allowing takes effect at once, revoking asks first. The switch keeps showing
  // `governance.state`, so a revocation that isn't confirmed leaves it on.
  const decide = (allowed: boolean) => {
    if (allowed) void governance.decide('allow');
    else page.ask('revoke', () => void governance.decide('revoke'));
  };
  return (
    <>
      <ImSettingsSection>
        <ImSettingsRow
          label={t('social.chatSettingsRemarkTags')}
          value={page.tags.join('、')}
          disabled={locks.remark}
          onPress={() => page.setSheetOpen(true)}
        />
        <NativeImRecommendRow userId={userId} disabled={locks.recommend} />
      </ImSettingsSection>
      {governance.supported ? (
        <ImSettingsSection>
          <ImSettingsToggle
            label={t('social.privateAllowChat')}
            description={t('social.privateAllowChatDescription')}
            value={governance.state?.allowedByMe === true}
            disabled={locks.allowChat}
            last
            onValueChange={decide}
          />
        </ImSettingsSection>
      ) : null}
      <PageNotice message={governance.error} onRetry={() => void governance.reload()} />
    </>
  );
}

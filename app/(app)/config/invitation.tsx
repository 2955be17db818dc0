/*
 * Shows the reward history web page at its friend invitation tab, under one translated title
 * whatever URL the page moves to.
 */
import '@/ui/i18n/messages/stack';
import { ActivityPage } from '@/shell/stack/ActivityPage';
import { useT } from '@/ui/i18n/t';

export default function InvitationScreen() {
  const t = useT();
  return (
    <ActivityPage
      path="/settlement-center/reward-history?tab=inviteFriend&embedded=1"
      toolbarTitleForUrl={() => t('config.quv')}
    />
  );
}

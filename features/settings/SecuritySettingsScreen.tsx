/*
 * Lays out the security centre as groups of rows: account security and email binding, then the
 * protection rows, then the wallet backup rows. The first group is fixed here and pushes its
 * routes directly. The other two come from hooks that return ready rows, so what they show and do
 * is decided there, and this screen handles just order and captions.
 */
import '@/ui/i18n/messages/passcode';
import '@/ui/i18n/messages/securityCenter';
import '@/ui/i18n/messages/settingsHome';
import '@/ui/i18n/messages/walletManagement';
import '@/ui/i18n/messages/walletSession';
import { router } from 'expo-router';
import Mail from 'lucide-react-native/icons/mail';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { SettingsSection } from '@/ui/page/SettingsSection';
import { SETTINGS_MENU_SECTION_GAP } from '@/ui/page/settingsMenuMetrics';
import { Box } from '@/ui/toolkit/Box';
import { SectionCaption } from './kit/SectionCaption';
import { useBackupRows } from './security/useBackupRows';
import { useProtectionRows } from './security/useProtectionRows';

/** Everything that protects the wallets on this phone. */
export function SecuritySettingsScreen() {
  const t = useT();
  // Read before the return because the length is needed: with no backup rows, the caption is left
  // out together with its card. The protection rows are fetched inside the JSX, and that hook call
  // must stay outside any condition, or the order of hooks would change between renders.
  const backupRows = useBackupRows();
  return (
    <SecondPageShell
      title={t('config.securityCenter')}
      contentContainerStyle={{ gap: SETTINGS_MENU_SECTION_GAP }}
    >
      <SettingsSection
        rows={[
          {
            key: 'account-security',
            icon: ShieldCheck,
            title: t('accountSecurity.title'),
            subtitle: t('accountSecurity.description'),
            onPress: () => router.push('/config/security-account'),
          },
          {
            key: 'email-binding',
            icon: Mail,
            title: t('config.emailBinding'),
            subtitle: t('config.emailBindingDesc'),
            onPress: () => router.push('/config/email-binding'),
          },
        ]}
      />
      <SettingsSection rows={useProtectionRows()} />
      {backupRows.length > 0 ? (
        <Box className="gap-[8px]">
          <SectionCaption>{t('config.walletBackup')}</SectionCaption>
          <SettingsSection rows={backupRows} />
        </Box>
      ) : null}
    </SecondPageShell>
  );
}

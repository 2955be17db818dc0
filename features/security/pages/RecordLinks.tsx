/*
 * Shows a button for each page of records. Each one is pushed onto the stack, so going back
 * returns here.
 */
import '@/ui/i18n/messages/accountSecurity';
import '@/ui/i18n/messages/securityNotice';
import { router } from 'expo-router';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SecuritySection } from '../kit/SecuritySection';

/**
 * The buttons appear in this order. The path is the React key too, so no two entries may share
 * one.
 */
const LINKS = [
  { label: 'accountSecurity.loginHistory', path: '/config/security-logins' },
  { label: 'accountSecurity.devicesSessions', path: '/config/security-devices' },
  { label: 'accountSecurity.events', path: '/config/security-events' },
] as const;

export function RecordLinks() {
  const t = useT();
  return (
    <SecuritySection>
      {LINKS.map(({ label, path }) => (
        <AppButton key={path} variant="outline" text={t(label)} onPress={() => router.push(path)} />
      ))}
    </SecuritySection>
  );
}

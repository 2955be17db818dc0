/*
 * Lays the contacts out below the messaging header. The header stands outside MessagingGate, so
 * its search button and actions don't depend on the gate; only the contacts do.
 */
import '@/ui/i18n/messages/contactsTab';
import { router } from 'expo-router';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImHomeHeader } from '../messaging-kit/ImHomeHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { NativeImHomeActions } from '../messaging-kit/NativeImHomeActions';
import { NativeImContactsContent } from './tab/NativeImContactsContent';

/** Messaging's second page: the people whom the user knows. */
export function NativeImContactsScreen() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImHomeHeader
        title={t('social.contactsTitle')}
        right={<NativeImHomeActions />}
        onSearch={() => router.push('/im/search')}
      />
      <MessagingGate>
        <NativeImContactsContent />
      </MessagingGate>
    </Box>
  );
}

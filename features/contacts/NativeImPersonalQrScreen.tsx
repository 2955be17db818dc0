/*
 * Shows the user's own code in one of two frames, with the same title and a scan button in each.
 * SecondPageShell brings the frame for the settings, while the other is built here from a
 * messaging header and a scroll view. In both, only the code itself is behind MessagingGate.
 */
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/personalQr';
import { router } from 'expo-router';
import ScanLine from 'lucide-react-native/icons/scan-line';
import { ScrollView } from 'react-native';
import { openMessaging } from '@/frame/openMessaging';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { PersonalCode } from './codes/PersonalCode';

/**
 * With flexGrow the content is at least as tall as the scroll view, which gives the centering room
 * to work; taller content can still scroll.
 */
const CENTERED = { flexGrow: 1, justifyContent: 'center', padding: 20 } as const;

/** The user's own code; the settings show it under their own header. */
export function NativeImPersonalQrScreen({ useStackHeader = false }) {
  const t = useT();
  const title = t('social.qrMyCode');
  // A plain flag in spite of its hook-like name, and false when left out. In this frame the
  // scanner is opened through openMessaging instead of a direct push on the router.
  if (useStackHeader) {
    return (
      <SecondPageShell
        title={title}
        headerRight={() => <ScanButton onPress={() => openMessaging('/im/scan')} />}
      >
        <MessagingGate>
          <PersonalCode compactTitle />
        </MessagingGate>
      </SecondPageShell>
    );
  }
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader
        compact
        title={title}
        right={<ScanButton onPress={() => router.push('/im/scan')} />}
      />
      <MessagingGate>
        <ScrollView contentContainerStyle={CENTERED}>
          <PersonalCode />
        </ScrollView>
      </MessagingGate>
    </Box>
  );
}

/**
 * The caller passes the press handler because the two frames open the scanner differently. The
 * button has no text, so the accessibility label is what names it to a screen reader; the 44px box
 * gives the 22px icon a larger area to press.
 */
function ScanButton({ onPress }: { onPress: () => void }) {
  const t = useT();
  return (
    <Pressable
      accessibilityLabel={t('social.qrScan')}
      className="h-[44px] w-[44px] items-center justify-center active:opacity-70"
      onPress={onPress}
    >
      <Icon as={ScanLine} size={22} className="text-brand-action-icon" />
    </Pressable>
  );
}

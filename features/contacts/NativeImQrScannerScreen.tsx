/*
 * Frames the QR scanner with a compact header and mounts it inside `MessagingGate`, which
 * `Scanner` names as its precondition. All scanning state lives below the gate, none of it here.
 */
import '@/ui/i18n/messages/messagingActions';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingGate } from '../messaging-kit/MessagingGate';
import { Scanner } from './codes/Scanner';

/** Reads the codes of people and groups. */
export function NativeImQrScannerScreen() {
  const t = useT();
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader compact title={t('social.qrScan')} />
      <MessagingGate>
        <Scanner />
      </MessagingGate>
    </Box>
  );
}

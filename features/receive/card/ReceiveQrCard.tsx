/*
 * Draws an address as a QR code on a white card, which screen readers meet as one labelled image.
 */
import QRCode from 'react-native-qrcode-svg';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';

const QR_SIZE = 200;

/** White in both modes: scanners want dark on light. */
export function ReceiveQrCard({ address }: { address: string }) {
  const t = useT();
  // Without an address there is nothing to encode.
  if (!address) return null;
  return (
    <Box
      accessible
      accessibilityRole="image"
      accessibilityLabel={t('receive.qrCode')}
      className="self-center rounded-[16px] bg-white p-[12px]"
    >
      <QRCode value={address} size={QR_SIZE} ecl="M" testID="receive-qr" />
    </Box>
  );
}

/*
 * Puts together the network tip, the QR code, the address text and the save button. The hook
 * useReceiveImageCapture owns the saving: its ref marks the part to be pictured, its isCapturing
 * flag hides the copy button meanwhile, and its permission flag opens the settings dialog.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { PermissionSettingsAlert } from '@/ui/dialogs/PermissionSettingsAlert';
import { useT } from '@/ui/i18n/t';
import { copyText } from '@/ui/toast/copyText';
import { Box } from '@/ui/toolkit/Box';
import { NetworkTip } from './NetworkTip';
import { ReceiveAddressCard } from './ReceiveAddressCard';
import { ReceiveQrCard } from './ReceiveQrCard';
import { useReceiveImageCapture } from './useReceiveImageCapture';

interface ReceiveCardProps {
  address: string;
  networkName: string;
  tokenSymbol: string;
}

/** The address as a code and as text, to copy or to save as a picture. */
export function ReceiveCard({ address, networkName, tokenSymbol }: ReceiveCardProps) {
  const t = useT();
  const image = useReceiveImageCapture(address);
  // Only the box with the ref ends up in the picture, so the tip and the save button stay outside
  // it. With collapsable set to false, Android keeps a native view for the box; a flattened one
  // couldn't be captured.
  return (
    <Box className="gap-[20px]">
      <NetworkTip networkName={networkName} />
      <Box
        ref={image.fullImageRef}
        collapsable={false}
        className="gap-[16px] bg-background-0 py-[12px]"
      >
        <ReceiveQrCard address={address} />
        <ReceiveAddressCard
          address={address}
          networkName={networkName}
          tokenSymbol={tokenSymbol}
          isCapturing={image.isCapturing}
          onCopy={() => void copyText(address, 'common.addressCopied')}
        />
      </Box>
      <AppButton
        text={t('receive.saveImage')}
        variant="ghost"
        className="w-auto self-center"
        onPress={image.handleSaveImage}
      />
      <PermissionSettingsAlert
        isOpen={image.permissionSettingsOpen}
        onClose={image.closePermissionSettings}
        message={t('receive.mediaPermissionSettings')}
      />
    </Box>
  );
}

import { openAddress } from '@/platform/open-address/openAddress';
import { UpdateModal } from '@/ui/dialogs/UpdateModal';
import type { UpdateInfo } from '@/wallet/store/updateInfo';

interface PackageUpdateModalProps {
  visible: boolean;
  versionInfo: UpdateInfo;
  onClose?: () => void;
  onUpdateStart?: () => void;
  onUpdateComplete?: () => void;
}

/** Offers a newer package, which the system downloads and installs. */
export function PackageUpdateModal(props: PackageUpdateModalProps) {
  return <UpdateModal {...props} onPackageUpdate={openDownload} />;
}

async function openDownload(downloadUrl: string): Promise<void> {
  await openAddress(downloadUrl).catch(() => {
    throw new Error('无法打开更新链接');
  });
}

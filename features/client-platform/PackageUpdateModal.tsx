/*
 * Puts the update dialog to work for an Android package and reports its stages as `update_flow`
 * events. `install` picks the way by the digest: with one the package is downloaded and installed
 * in the app, without one the link is opened outside. Failures leave `install` as errors, the
 * expected ones with translated text.
 */
import '@/ui/i18n/messages/updateModal';
import { useEffect } from 'react';
import { openAddress } from '@/platform/open-address/openAddress';
import { UpdateModal } from '@/ui/dialogs/UpdateModal';
import { useT } from '@/ui/i18n/t';
import type { UpdateInfo } from '@/wallet/store/updateInfo';
import { trackClientEvent } from './trackClientEvent';
import { downloadAndInstallApk, PackageUpdateError } from './updates/downloadAndInstallApk';
import { usePromptTurn } from './updates/usePromptTurn';

interface PackageUpdateModalProps {
  visible: boolean;
  versionInfo: UpdateInfo;
  onClose?: () => void;
  onUpdateStart?: () => void;
  onUpdateComplete?: () => void;
}

/** Offers a newer package and installs it; one that nobody vouches for only opens in the browser. */
export function PackageUpdateModal({ visible, ...props }: PackageUpdateModalProps) {
  const { latestVersion, updateType, packageSha256, packageSizeBytes } = props.versionInfo;
  const t = useT();
  const isShown = usePromptTurn(visible);
  useEffect(() => {
    // Reported when the dialog really gets its turn, not when it is merely wanted, and again if
    // the version or the policy changes while it is shown.
    if (isShown) trackStage({ latestVersion, updateType }, 'available');
  }, [isShown, latestVersion, updateType]);

  const install = async (url: string, onProgress: (fraction: number) => void) => {
    // Trimmed and lowercased so that spacing or letter case can't spoil a comparison. A missing or
    // blank digest takes the browser branch.
    const sha256 = packageSha256?.trim().toLowerCase();
    if (!sha256) {
      await openDownload(url).catch((cause: unknown) => {
        throw new Error(t('updateModal.linkNotOpened'), { cause });
      });
      return;
    }
    const wanted = { url, sha256, sizeBytes: packageSizeBytes };
    try {
      await downloadAndInstallApk(wanted, onProgress, (stage, reason) =>
        trackStage({ latestVersion, updateType }, stage, reason),
      );
    } catch (error) {
      // Only package failures have a text for their reason; other errors pass through unchanged.
      if (!(error instanceof PackageUpdateError)) throw error;
      throw new Error(t(`updateModal.packageFailure.${error.reason}`), { cause: error });
    }
  };

  return (
    <UpdateModal
      {...props}
      visible={isShown}
      showsDownloadProgress={Boolean(packageSha256)}
      onPackageUpdate={install}
      onClose={() => {
        trackStage({ latestVersion, updateType }, 'skipped');
        props.onClose?.();
      }}
    />
  );
}

function trackStage(
  { latestVersion, updateType }: Pick<UpdateInfo, 'latestVersion' | 'updateType'>,
  stage: string,
  reason_code?: string,
): void {
  const target = { target_version: latestVersion, update_policy: updateType };
  trackClientEvent('update_flow', { type: 'apk', stage, reason_code, ...target }, true);
}

async function openDownload(url: string): Promise<void> {
  // The scheme is matched in any letter case, so `HTTPS:` passes and `http:` throws. `install`
  // turns that error into its own message about the link.
  if (!/^https:/i.test(url)) throw new Error('DOWNLOAD_LINK_UNSAFE');
  await openAddress(url);
}

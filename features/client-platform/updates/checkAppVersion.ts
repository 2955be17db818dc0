/*
 * Asks the version service for the newest package and describes it when it is newer than the
 * running app. The request is built from the app's own info, and its version name is used again to
 * judge the reply, so both sides speak of the same version. No version name and no newer version
 * both give null, but a failed request rejects.
 */
import { fetchLatestVersion, type VersionRequest } from '@/api/http/appRequest';
import { appInfo } from '@/platform/app-info/appInfo';
import { compareVersions, resolveCurrentVersion } from '@/wallet/store/compareVersions';
import type { UpdateInfo } from '@/wallet/store/updateInfo';
import {
  type AppVersionReply,
  type PackageDownload,
  parseAppVersionReply,
} from './appVersionReply';

const FORCE_UPDATE_MESSAGE = '此版本包含重要更新，请立即更新以继续使用';

/** The newer package that the version service offers, or null. */
export async function checkAppVersion(): Promise<UpdateInfo | null> {
  const request = buildVersionCheckRequest();
  const reply = parseAppVersionReply(await fetchLatestVersion(request));
  return reply && resolveVersionCheckResult(request.versionName, reply);
}

function buildVersionCheckRequest(): VersionRequest {
  return {
    platform: 1,
    packageName: appInfo.applicationId || undefined,
    channel: appInfo.configuredChannel || undefined,
    versionName: resolveCurrentVersion(),
    versionCode: parseNativeBuildVersion(appInfo.versionCode),
  };
}

/**
 * An empty build must become NaN first, since Number('') is 0 and would be sent as a real code.
 * '42' gives 42; '42a' gives undefined.
 */
function parseNativeBuildVersion(build: string | null): number | undefined {
  const code = Number(build || NaN);
  return Number.isFinite(code) ? code : undefined;
}

export function resolveVersionCheckResult(
  currentVersion: string,
  reply: AppVersionReply,
): UpdateInfo | null {
  if (!compareVersions(currentVersion, reply.versionName)) return null;
  // May be null; the update is then still offered, without digest and size.
  const download = resolvePrimaryPackageDownload(reply);
  return {
    hasUpdate: true,
    updateType: reply.isForced ? 'force' : 'optional',
    currentVersion,
    latestVersion: reply.versionName,
    downloadUrl: reply.downloadUrl,
    packageSha256: download?.sha256,
    packageSizeBytes: download?.sizeBytes,
    manifestUrl: reply.manifestUrl,
    manifestSha256: reply.manifestSha256,
    updateDescription: reply.updateContent,
    forceUpdateMessage: reply.isForced ? FORCE_UPDATE_MESSAGE : undefined,
  };
}

/** Its digest stands for the file even when its address is another one. */
function resolvePrimaryPackageDownload(reply: AppVersionReply): PackageDownload | null {
  const { downloadUrl, downloads } = reply;
  // An exact address wins, otherwise the first entry, so the order of the list matters: for c in a
  // list of a and b, the digest is a's.
  if (!downloadUrl) return null;
  return downloads.find((one) => one.downloadUrl === downloadUrl) ?? downloads[0] ?? null;
}

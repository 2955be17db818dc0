import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { files } from '@/platform/files/files';
import { startIntent } from '@/platform/intents/startIntent';

export interface AppPackage {
  url: string;
  /** SHA-256, in lower-case hex. */
  sha256: string;
  sizeBytes?: number;
}

const INSTALL_ACTION = 'android.intent.action.VIEW';
const PACKAGE_TYPE = 'application/vnd.android.package-archive';
const GRANT_READ_ACCESS = 1;

// There is one package at a time, and beside it the record of what it is.
const packageUri = () => `${files.cacheDirectory}app-update.apk`;
const recordUri = () => `${files.cacheDirectory}app-update.meta.json`;

/** Whether the package lies there from an earlier attempt, whole and unchanged. */
export async function isDownloaded(wanted: AppPackage): Promise<boolean> {
  const size = await files.readSize(packageUri());
  if (!size || (wanted.sizeBytes && wanted.sizeBytes !== size)) return false;
  const stored = parseJson(await files.readText(recordUri()).catch(() => ''));
  if (!isRecord(stored) || stored.url !== wanted.url || stored.sha256 !== wanted.sha256) {
    return false;
  }
  return (await files.sha256(packageUri())) === wanted.sha256;
}

/** What it fetches may be anything until `acceptApk` has looked at it. */
export async function downloadApk(
  { url }: AppPackage,
  onProgress: (fraction: number) => void,
): Promise<void> {
  await removeApk();
  const { status } = await files.download(url, packageUri(), {
    onProgress: (written, expected) => onProgress(expected > 0 ? written / expected : 0),
  });
  if (status < 200 || status > 299) {
    await removeApk();
    throw new Error(`APK 下载失败 (${status})`);
  }
}

/** Rejects and deletes a file that isn't the announced package. */
export async function acceptApk({ url, sha256 }: AppPackage): Promise<void> {
  if ((await files.sha256(packageUri())) !== sha256) {
    await removeApk();
    throw new Error('PACKAGE_DIGEST_MISMATCH');
  }
  const sizeBytes = await files.readSize(packageUri());
  await files.writeText(recordUri(), JSON.stringify({ url, sha256, sizeBytes }));
}

/** Ends when the user is back from the system's installer. */
export async function installApk(): Promise<void> {
  const data = await files.getContentAddress(packageUri());
  await startIntent({
    action: INSTALL_ACTION,
    data,
    type: PACKAGE_TYPE,
    flags: GRANT_READ_ACCESS,
  });
}

async function removeApk(): Promise<void> {
  await files.remove(recordUri());
  await files.remove(packageUri());
}

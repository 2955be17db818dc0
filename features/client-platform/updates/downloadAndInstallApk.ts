/*
 * Downloads, verifies and installs one package at a time, telling the caller each stage. The
 * module keeps the running installation, so callers for the same address share its result and
 * callers for another address wait. A failure reaches callers as one error type that names the
 * step and keeps the cause.
 */
import { type AppPackage, acceptApk, downloadApk, installApk, isDownloaded } from './packageFile';

export type PackageFailure = 'download_failed' | 'verification_failed' | 'installer_failed';
type PackageStage = 'download_started' | 'download_completed' | 'installer_opened' | 'failed';
type StageObserver = (stage: PackageStage, reason?: PackageFailure) => void;
type ProgressObserver = (fraction: number) => void;

export class PackageUpdateError extends Error {
  constructor(
    readonly reason: PackageFailure,
    cause: unknown,
  ) {
    super(reason.toUpperCase(), { cause });
  }
}

interface Installation {
  url: string;
  result: Promise<void>;
  progressObservers: ProgressObserver[];
}

let running: Installation | null = null;

/**
 * Hands the package to the system's installer once it has proved to be the announced one. There is
 * one file for it: a prompt that asks for the same package joins the installation that runs.
 */
export async function downloadAndInstallApk(
  wanted: AppPackage,
  onProgress: ProgressObserver,
  onStage: StageObserver,
): Promise<void> {
  // Checked again after each wait, because another waiting caller may have started its own package
  // first. A failure of that other package is not this caller's concern.
  while (running && running.url !== wanted.url) await running.result.catch(() => {});
  if (running) {
    running.progressObservers.push(onProgress);
    return running.result;
  }
  // The running installation holds this same array, so observers that join later hear progress
  // too.
  const progressObservers = [onProgress];
  const tellProgress = (fraction: number) => {
    for (const tell of progressObservers) tell(fraction);
  };
  const result = install(wanted, tellProgress, onStage).finally(() => {
    running = null;
  });
  // Nothing is awaited between the check above and this line, so two callers can't both start.
  running = { url: wanted.url, result, progressObservers };
  return result;
}

async function install(
  wanted: AppPackage,
  onProgress: ProgressObserver,
  onStage: StageObserver,
): Promise<void> {
  // Moved on before each step, so the catch block knows which one failed: a wrong digest gives
  // 'verification_failed'.
  let reason: PackageFailure = 'download_failed';
  try {
    if (await isDownloaded(wanted)) {
      onProgress(1);
    } else {
      onStage('download_started');
      await downloadApk(wanted, onProgress);
      reason = 'verification_failed';
      await acceptApk(wanted);
    }
    onStage('download_completed');
    reason = 'installer_failed';
    await installApk();
    onStage('installer_opened');
  } catch (error) {
    onStage('failed', reason);
    throw new PackageUpdateError(reason, error);
  }
}

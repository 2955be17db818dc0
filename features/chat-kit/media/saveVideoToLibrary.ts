import { duringOwnPrompt } from '@/platform/app-state/appState';
import { media } from '@/platform/media/media';
import { type LibraryMedia, saveMediaToLibrary } from '../../dapp-browser/saveMediaToLibrary';

const VIDEO: LibraryMedia = {
  kind: 'video',
  phrase: 'a video',
  extension: /\.(3gp|m4v|mkv|mov|mp4|webm)(?=[?#]|$)/i,
  fallbackExtension: 'mp4',
  extensionByType: new Map([
    ['video/3gpp', '3gp'],
    ['video/mp4', 'mp4'],
    ['video/quicktime', 'mov'],
    ['video/webm', 'webm'],
    ['video/x-matroska', 'mkv'],
  ]),
  save: (uri) => media.saveVideo(uri),
};

/** From Android 13 on nobody is asked. Before, the question must not count as leaving the app. */
export async function requestVideoSavePermission(): Promise<{ granted: boolean }> {
  const { status } = await duringOwnPrompt(() => media.savePermission.request());
  return { granted: status === 'granted' };
}

/** Adds a film to the user's library. False when it was no longer wanted by then. */
export function saveVideoToLibrary(
  address: string,
  isWanted: () => boolean = () => true,
): Promise<boolean> {
  return saveMediaToLibrary(VIDEO, address, isWanted);
}

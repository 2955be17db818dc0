/*
 * Joins a FilmPlayer, which plays the preview, with a media resource, which fetches the original
 * for saving or opening elsewhere. Saving asks for permission, unloads the film, downloads and
 * stores the original, and then loads the film again. Failures of either part end in the film's
 * failed state, so the view has one flag to show. Both parts share isCurrent, which stops late
 * results from touching a view that has moved on.
 */
import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { captureError } from '@/api/log/captureError';
import type { AcquiredMedia } from '../acquireMedia';
import { openLocalMedia } from '../openLocalMedia';
import { requestVideoSavePermission, saveVideoToLibrary } from '../saveVideoToLibrary';
import { useNativeImMediaResource } from '../useNativeImMediaResource';
import { FilmPlayer, type VideoSources } from './FilmPlayer';

export interface VideoPreviewInput {
  uri: string;
  localUri?: string;
  name?: string;
  cacheKey?: string;
  resolveSources?: () => Promise<VideoSources>;
}

/** A film that plays, and what can be done with it. Closes when the app or the chat is left, or a call comes. */
export function useVideoPreview(video: VideoPreviewInput, onClose: () => void) {
  const { uri, localUri, name, cacheKey, resolveSources } = video;
  const resource = useNativeImMediaResource(uri, localUri, name, 'video', cacheKey);
  const { active, isCurrent, run } = resource;
  const [film] = useState(() => new FilmPlayer());
  const { player, status, hasFailed } = useSyncExternalStore(film.subscribe, film.getState);
  const [saveStatus, setSaveStatus] = useState<'idle' | 'saved' | 'permission'>('idle');
  // A ref changes at once, so a second press is turned away even while the permission question is
  // open and the resource is not yet busy.
  const isSaving = useRef(false);

  useLayoutEffect(() => {
    film.connect({ uri, localUri, resolveSources, isCurrent });
  }, [film, uri, localUri, resolveSources, isCurrent]);
  // Kept apart from connect, so that a changed input reuses the player and it is released when the
  // view goes.
  useLayoutEffect(() => () => film.disconnect(), [film]);
  const close = useEffectEvent(onClose);
  useEffect(() => {
    if (!active) close();
  }, [active]);
  useEffect(() => {
    if (resource.error) film.markFailed();
  }, [film, resource.error]);

  // The addresses are asked for at the moment of use, as earlier ones may have lapsed. Without an
  // original nothing is run and the answer is false.
  const runWithOriginal = async (action: Parameters<typeof run>[0]) => {
    const original = resolveSources ? (await resolveSources()).original : uri;
    return original ? run(action, original) : false;
  };
  const keepFilm = async ({ uri: file, mimeType }: AcquiredMedia, isWanted: () => boolean) => {
    // An empty or generic type passes because it says nothing against a film; "image/jpeg" throws
    // and ends as a failed save.
    if (!/^(?:video\/.*|application\/octet-stream|)$/.test(mimeType)) {
      throw new Error('Downloaded content is not a video');
    }
    if ((await saveVideoToLibrary(file, isWanted)) && isWanted()) setSaveStatus('saved');
  };
  const saveFilm = async () => {
    const { granted } = await requestVideoSavePermission();
    if (!isCurrent()) return;
    // Without permission the film has not been unloaded yet, so it simply stays as it is.
    if (!granted) {
      setSaveStatus('permission');
      return;
    }
    await film.unload();
    // The film is loaded again only after a run that went through. Otherwise it stays unloaded and
    // the user can resume it by hand.
    if (isCurrent() && (await runWithOriginal(keepFilm)) && isCurrent()) await film.load();
  };
  const reportFailure = (operation: string) => (error: unknown) => {
    captureError(error, { operation });
    if (isCurrent()) film.markFailed();
  };
  const save = async () => {
    if (resource.busy || isSaving.current || !isCurrent()) return;
    isSaving.current = true;
    // The failure is caught here, so the line after it runs and saving can be tried again.
    await saveFilm().catch(reportFailure('native_im_video_save'));
    isSaving.current = false;
  };
  const openElsewhere = () =>
    runWithOriginal(({ uri: file, mimeType }, isWanted) =>
      openLocalMedia(file, mimeType, isWanted),
    ).catch(reportFailure('native_im_video_external'));

  return {
    player,
    /** Without a film, as after a download that was cancelled. */
    isUnloaded: status === 'idle',
    isLoading: status === 'loading',
    hasFailed: hasFailed || status === 'error',
    resource,
    saveStatus,
    load: film.load,
    save,
    openElsewhere,
  };
}

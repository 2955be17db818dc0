import { useState } from 'react';
import type { useOwnMedia } from './useOwnMedia';

type OwnMedia = ReturnType<typeof useOwnMedia>;

/** The broadcast's camera and mirrors, also while its connection is away: what is known of it goes with it. */
export function useOnAirCamera(own: OwnMedia): Pick<OwnMedia, 'cameraFacing' | 'previewMirrors'> {
  const { publishing, broadcasting, cameraFacing, previewMirrors } = own;
  const [kept, setKept] = useState({ cameraFacing, previewMirrors });
  const isKept = kept.cameraFacing === cameraFacing && kept.previewMirrors === previewMirrors;
  if (publishing && !isKept) setKept({ cameraFacing, previewMirrors });
  return broadcasting && !publishing ? kept : { cameraFacing, previewMirrors };
}

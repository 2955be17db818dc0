import { useEffect, useState } from 'react';
import { toLocalAddress } from '@/platform/local-sites/localSites';
import { files } from './files';

/** Nothing until the file has been read. A missing one keeps its address, which then fails to load. */
export function useLoadableAddress(uri: string | undefined): string | undefined {
  const isFile = uri?.startsWith('file:') ?? false;
  const [loaded, setLoaded] = useState<{ uri: string; address: string }>();
  useEffect(() => {
    if (!uri || !isFile) return;
    let isWanted = true;
    const show = (address: string) => isWanted && setLoaded({ uri, address });
    files.getContentAddress(uri).then(show, () => show(uri));
    return () => {
      isWanted = false;
    };
  }, [uri, isFile]);
  if (!isFile) return uri && toLocalAddress(uri);
  return loaded?.uri === uri ? loaded?.address : undefined;
}

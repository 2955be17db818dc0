import { readBuiltAsset } from '../buildAndroid';
import type { Service } from '../NativeSide';
import { StoredFiles } from '../StoredFiles';
import { DIRECTORIES } from './files';

/** Files that are part of the app: it reads them once they lie among its own. */
export const assets: Service = ({ device }) => ({
  expo: {
    ExpoAsset: {
      downloadAsync: async (_uri: string, md5: string, type: string) => {
        const copy = `${DIRECTORIES.cacheDirectory}ExponentAsset-${md5}.${type}`;
        StoredFiles.of(device).write(copy, readBuiltAsset(md5));
        return copy;
      },
    },
  },
});

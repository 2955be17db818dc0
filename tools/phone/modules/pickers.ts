import { randomUUID } from 'node:crypto';
import type { Service } from '../NativeSide';
import { putAside } from '../putAside';
import { StoredFiles } from '../StoredFiles';

/** The system's own screens for choosing a file, and for handing one to another app. */
export const pickers: Service = (run) => {
  const { device } = run;

  /** A copy in the app's cache, as the system makes it. */
  async function choose() {
    const { chosen } = device;
    await putAside(run);
    if (!chosen) return { canceled: true, assets: null };
    const uri = `file:///data/cache/picked/${randomUUID()}/${chosen.name}`;
    StoredFiles.of(device).write(uri, chosen.content);
    const { name, type: mimeType, width, height, duration } = chosen;
    const size = chosen.content.length;
    const file = { uri, name, fileName: name, mimeType, size, fileSize: size };
    return { canceled: false, assets: [{ ...file, width, height, duration }] };
  }

  return {
    expo: {
      ExponentImagePicker: { launchImageLibraryAsync: choose },
      ExpoDocumentPicker: { getDocumentAsync: choose },
      ExpoSharing: {
        shareAsync: async (uri: string, { mimeType }: { mimeType?: string }) => {
          device.started.push({ shared: uri, mimeType });
          await putAside(run);
        },
      },
    },
  };
};

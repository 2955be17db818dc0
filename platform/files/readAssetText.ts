import { Asset } from 'expo-asset';
import * as FileSystem from 'expo-file-system/legacy';

/** The text of a file that is part of the app: `readAssetText(require('@/assets/page.html'))`. */
export async function readAssetText(asset: number): Promise<string> {
  const { localUri } = await Asset.fromModule(asset).downloadAsync();
  if (!localUri) throw new Error('ASSET_UNAVAILABLE');
  return FileSystem.readAsStringAsync(localUri);
}

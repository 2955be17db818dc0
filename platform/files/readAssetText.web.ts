/*
 * Fetches an asset's text from the address its module resolves to, and throws ASSET_UNAVAILABLE
 * when the status isn't a success.
 */
import { Asset } from 'expo-asset';
import { httpFetch } from '@/platform/http/http';

export async function readAssetText(asset: number): Promise<string> {
  const response = await httpFetch(Asset.fromModule(asset).uri);
  if (!response.ok) throw new Error('ASSET_UNAVAILABLE');
  return response.text();
}

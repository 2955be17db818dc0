import { isRecord } from '@/api/isRecord';
import type { StockWebViewModule } from '@/platform/stock-web-view/types';
import { updates } from '@/platform/updates/updates';

let last: { uri: string; installed: Promise<void> } | null = null;

/** Hands the module the pack of stock page files that an update may have brought, once. */
export async function installUpdateAssets(module: StockWebViewModule): Promise<void> {
  const uri = findPack();
  if (!uri) return;
  if (last?.uri !== uri) last = { uri, installed: install(module, uri) };
  await last.installed;
}

function findPack(): string | null {
  const { metadata, localFiles } = updates;
  const key = isRecord(metadata) ? metadata.pelvastraAssetKey : undefined;
  if (typeof key !== 'string' || !/^[\da-f]{32}$/.test(key)) return null;
  const uri = localFiles[key];
  return uri?.startsWith('file://') ? uri : null;
}

async function install(module: StockWebViewModule, uri: string): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, 0));
  // The page loads what is missing by itself.
  await module.installStockStaticAssets?.(uri).catch(() => {});
}

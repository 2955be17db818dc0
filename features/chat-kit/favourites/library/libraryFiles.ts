import { files } from '@/platform/files/files';
import { discardFile } from '../../../messaging-kit/discardFile';
import { requireCurrent } from '../../attachments/requireCurrent';
import { fileExtension } from '../attachmentDetails';

interface CopyOrder<T> {
  readonly uri: string;
  readonly size: number;
  /** Gives the copy its ending. */
  readonly name: string;
  readonly folder: string;
  readonly isCurrent: () => boolean;
  /** What the copy is for: when that fails, the copy goes. */
  readonly use: (uri: string) => T;
  /** Names the report of a copy that can't be deleted. */
  readonly cleanup: string;
}

export async function withCopy<T>(order: CopyOrder<T>): Promise<T> {
  const { folder, isCurrent } = order;
  await files.makeFolder(folder);
  requireCurrent(isCurrent);
  const uri = `${folder}${crypto.randomUUID()}.${fileExtension(order.name) || 'bin'}`;
  try {
    await files.copy(order.uri, uri);
    requireCurrent(isCurrent);
    await requireSize(uri, order.size);
    requireCurrent(isCurrent);
    return order.use(uri);
  } catch (error) {
    await discardFile(uri, order.cleanup);
    throw error;
  }
}

/** Fails for a file that has been lost or changed. */
export async function requireSize(uri: string, size: number): Promise<void> {
  if ((await files.readSize(uri)) !== size) throw new Error('social.favoriteUnavailable');
}

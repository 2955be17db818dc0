import { mayLoadUnasked } from '@/im/transport/media/mayLoadUnasked';

/** The first that can be drawn and hasn't failed. */
export function pictureSource(
  candidates: readonly (string | null | undefined)[],
  failed: readonly string[],
): string | undefined {
  const isUsable = (uri: string | null | undefined): uri is string =>
    Boolean(uri) && !failed.includes(uri ?? '') && mayLoadUnasked(uri ?? '');
  return candidates.find(isUsable);
}

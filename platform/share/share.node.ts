/*
 * Collects shared contents in an array instead of opening a sheet.
 */
import type { Share, ShareContent } from './types';

export const sharedContents: ShareContent[] = [];

export const share: Share = async (content) => {
  sharedContents.push(content);
};

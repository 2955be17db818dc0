/*
 * Gives a message's attachment address along with the means to open it and to give it up. The
 * address is worked out on each render; the state holds only the one that failed, and it is set
 * both by a failed opening and by a caller's `markFailed`.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import { openAddress } from '@/platform/open-address/openAddress';
import { attachmentUrl } from './readAttachment';

export interface Attachment {
  /** Undefined once it could not be shown or opened. */
  readonly url: string | undefined;
  readonly open: () => Promise<void>;
  readonly markFailed: () => void;
}

export function useAttachment({ content }: Pick<CommunityMessage, 'content'>): Attachment {
  // The failed address is kept rather than a flag, so content that changes to another address is
  // shown again.
  const [failedUrl, setFailedUrl] = useState<string>();
  const found = attachmentUrl(content);
  const url = found === failedUrl ? undefined : found;
  const markFailed = () => setFailedUrl(found);
  return {
    url,
    markFailed,
    open: async () => {
      if (!url) return;
      try {
        await openAddress(url);
      } catch {
        // Whoever has the address has the file: it stays out of reports.
        const error = new Error('COMMUNITY_ATTACHMENT_NOT_OPENED');
        captureError(error, { feature: 'community', action: 'open_attachment' });
        markFailed();
      }
    },
  };
}

/*
 * Copies a translation to the clipboard and swaps its icon for a check mark once that has worked.
 * A failure is logged and reported to the parent through `onFailedChange`; the button shows
 * nothing about it.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { clipboard } from '@/platform/clipboard/clipboard';
import { useT } from '@/ui/i18n/t';
import { InlineButton } from './InlineButton';

interface CopyTranslationButtonProps {
  text: string;
  color: string;
  onFailedChange: (hasFailed: boolean) => void;
}

/** Bears a check mark for as long as the text is the one that was copied. */
export function CopyTranslationButton(props: CopyTranslationButtonProps) {
  const { text, color, onFailedChange } = props;
  const t = useT();
  // Holds the copied text instead of a flag, so the mark goes away by itself when `text` changes,
  // with no timer or effect.
  const [copied, setCopied] = useState<string | null>(null);
  const copy = async () => {
    // Takes back an earlier failure before the new attempt.
    onFailedChange(false);
    try {
      await clipboard.write(text);
      setCopied(text);
    } catch (error) {
      captureError(error, { operation: 'translation_copy' });
      onFailedChange(true);
    }
  };
  const isCopied = copied === text;
  return (
    <InlineButton
      icon={isCopied ? Check : Copy}
      label={t(isCopied ? 'messageTranslation.copied' : 'messageTranslation.copy')}
      color={color}
      onPress={() => void copy()}
    />
  );
}

/*
 * Leads through the design of a card with one useDesignEditor behind all steps. While the editor
 * holds a picked photo, the crop editor takes the whole place; otherwise the artwork stands above
 * the form or the review step.
 */
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { UCardArtwork } from '../art/UCardArtwork';
import { DesignForm } from './DesignForm';
import { DesignReviewStep, type UCardDesignEditorProps } from './DesignReviewStep';
import { designFailureText } from './designFailure';
import { UCardBackgroundCropEditor } from './UCardBackgroundCropEditor';
import { useDesignEditor } from './useDesignEditor';

/** The holder's own look for a card: edited first, then seen and confirmed. */
export function UCardDesignEditor(props: UCardDesignEditorProps) {
  const { resubmitBudget, submitForReview, customDesignAllowed, ...options } = props;
  const t = useT();
  const editor = useDesignEditor(options);
  // Only a background calls for a review. Without one the design is locked directly, and both the
  // button and the failure text say so even if submitForReview is true.
  const isSentForReview = submitForReview && editor.background !== null;
  const error = designFailureText(t, editor.failure, isSentForReview);
  if (editor.photo) {
    return (
      <UCardBackgroundCropEditor
        photo={editor.photo}
        busy={editor.busy}
        error={error}
        onCancel={editor.cancelCrop}
        onApply={(crop) => void editor.applyCrop(crop)}
      />
    );
  }
  // The artwork's key differs between editing and reviewing, so it mounts anew when it becomes
  // interactive. An empty nickname is passed on as undefined.
  return (
    <Box className="gap-[20px]">
      <UCardArtwork
        key={editor.isReviewing ? 'review' : 'edit'}
        interactive={editor.isReviewing}
        finish={editor.finish}
        nickname={editor.nickname || undefined}
        backgroundUri={editor.background?.uri}
        signatureUri={editor.signature?.uri}
      />
      {editor.isReviewing ? (
        <DesignReviewStep
          editor={editor}
          error={error}
          isSentForReview={isSentForReview}
          budget={resubmitBudget}
        />
      ) : (
        <DesignForm
          editor={editor}
          error={error}
          isCustom={customDesignAllowed}
          hasSignature={options.onPickSignature !== undefined}
        />
      )}
    </Box>
  );
}

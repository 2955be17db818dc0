/*
 * Draws the last step of a card design, where the user confirms it or goes back to the form. It
 * keeps no state of its own: the editor carries out both actions and tells when they are blocked
 * or running, while isSentForReview picks between the texts for sending in and those for locking.
 */
import Lock from 'lucide-react-native/icons/lock';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { ucardStyles } from '../kit/ucardStyles';
import type { DesignEditor, DesignEditorOptions } from './useDesignEditor';

/**
 * UCardDesignEditor takes these three fields out and gives the rest to useDesignEditor, so a field
 * added here has to be taken out there as well, or it ends up among the hook's options.
 */
export interface UCardDesignEditorProps extends DesignEditorOptions {
  /** How often the design can still be sent in, and when that is renewed. */
  resubmitBudget?: { remaining: number; reset: string };
  /** The service looks at designs with a background before it takes them. */
  submitForReview: boolean;
  /** Names and backgrounds; without it only the finish and the signature are free. */
  customDesignAllowed: boolean;
}

interface DesignReviewStepProps {
  /**
   * A nickname of null blocks confirming, an empty one doesn't; going back waits only for busy.
   */
  editor: DesignEditor;
  error: string | null;
  isSentForReview: boolean;
  /**
   * Undefined leaves the line out; a remaining of 0 still shows it, since the object is tested and
   * not the number.
   */
  budget: UCardDesignEditorProps['resubmitBudget'];
}

/** The last look before the design is fixed. */
export function DesignReviewStep(props: DesignReviewStepProps) {
  const { editor, error, isSentForReview, budget } = props;
  const t = useT();
  return (
    <>
      <Box className="flex-row gap-[12px]">
        <Icon as={Lock} size="lg" className="text-brand-accent" />
        <Box className="min-w-0 flex-1 gap-[4px]">
          <Text className="text-[16px] font-semibold text-fg-primary">
            {t('ucard.diy.reviewTitle')}
          </Text>
          <Text className={ucardStyles.body}>
            {isSentForReview ? t('ucard.diy.submitReviewHelp') : t('ucard.diy.reviewHelp')}
          </Text>
          {budget ? (
            <Text className={ucardStyles.footnote}>
              {t('ucard.diy.resubmitBudget', { remaining: budget.remaining, time: budget.reset })}
            </Text>
          ) : null}
        </Box>
      </Box>
      {error ? (
        <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
          {error}
        </Text>
      ) : null}
      <Box className="gap-[4px]">
        <GradientButton
          text={isSentForReview ? t('ucard.diy.submitReview') : t('ucard.diy.lock')}
          isLoading={editor.step === 'confirm'}
          disabled={editor.busy || editor.nickname === null}
          onPress={() => void editor.confirm()}
        />
        <AppButton
          variant="ghost"
          text={t('ucard.design.returnToEdit')}
          disabled={editor.busy}
          onPress={editor.returnToEdit}
        />
      </Box>
    </>
  );
}

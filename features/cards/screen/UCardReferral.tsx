/*
 * Draws the invitation card with the campaign text and the commission. The callbacks decide the
 * rest: onOpen adds a button that leads on, onShare adds the invite code with its share button,
 * and a parent may give both or neither. InviteCode tracks the course of a share in local state,
 * so the parent only supplies a promise that rejects when sharing fails.
 */
import '@/ui/i18n/messages/ucard';
import Gift from 'lucide-react-native/icons/gift';
import Share2 from 'lucide-react-native/icons/share-2';
import { useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useLanguage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { UCardGroup } from '../kit/UCardGroup';
import { ucardStyles } from '../kit/ucardStyles';
import { commissionPercentage } from './commissionPercentage';

interface UCardReferralProps {
  /** A share of the price: "0.1" is ten per cent. */
  commissionRate: string;
  /**
   * Is trimmed before use. A missing, empty or blank code shows the 'unavailable' text and no
   * share button.
   */
  inviteCode?: string;
  onOpen?: () => void;
  /** Shows the code, too. */
  onShare?: (code: string) => Promise<void>;
  /**
   * Affects the buttons only; a code can still be selected and copied by hand.
   */
  disabled?: boolean;
}

/** What people get for inviting others. */
export function UCardReferral(props: UCardReferralProps) {
  const { onOpen, onShare, disabled = false } = props;
  const t = useT();
  // When this gives nothing to show, the label and the pending note go as well, so no caption is
  // left without its figure.
  const percentage = commissionPercentage(props.commissionRate, useLanguage());
  return (
    <UCardGroup>
      <Box className="flex-row items-center gap-[12px]">
        <Icon as={Gift} size="lg" className="text-brand-accent" />
        <Text
          accessibilityRole="header"
          className="min-w-0 flex-1 text-[18px] font-semibold leading-[26px] text-fg-primary"
        >
          {t('ucard.referralCampaign.title')}
        </Text>
      </Box>
      <Text className={ucardStyles.body}>{t('ucard.referralCampaign.description')}</Text>
      {percentage ? (
        <Box className="gap-[6px]">
          <Box className="flex-row flex-wrap items-baseline gap-[8px]">
            <Text className={ucardStyles.amount}>{percentage}</Text>
            <Text className={ucardStyles.label}>{t('ucard.referralCampaign.rateLabel')}</Text>
          </Box>
          <Text className={ucardStyles.footnote}>{t('ucard.referralCampaign.pendingNote')}</Text>
        </Box>
      ) : null}
      {onShare ? (
        <InviteCode code={props.inviteCode?.trim()} onShare={onShare} disabled={disabled} />
      ) : null}
      {onOpen ? (
        <AppButton
          variant="outline"
          text={t('ucard.referralCampaign.open')}
          disabled={disabled}
          onPress={onOpen}
        />
      ) : null}
    </UCardGroup>
  );
}

/**
 * Both props are required here, because InviteCode is drawn only with an onShare and disabled has
 * its default by then.
 */
interface InviteCodeProps extends Required<Pick<UCardReferralProps, 'onShare' | 'disabled'>> {
  code?: string;
}

function InviteCode({ code, onShare, disabled }: InviteCodeProps) {
  const t = useT();
  // A ref changes at once, whereas state shows up with the next render. Two quick presses could
  // both still see 'idle', but the second one finds this ref true and stops.
  const isSharing = useRef(false);
  const [state, setState] = useState<'idle' | 'sharing' | 'failed'>('idle');
  const share = async () => {
    if (!code || isSharing.current) return;
    isSharing.current = true;
    // Also replaces an earlier 'failed', so the alert disappears during the next try.
    setState('sharing');
    try {
      await onShare(code);
      setState('idle');
    } catch (error) {
      // The error ends here: it goes to the log, and the reader gets one general message whatever
      // the cause.
      captureError(error, { module: 'ucard', action: 'share' });
      setState('failed');
    } finally {
      // Is released after success and failure alike; otherwise one failed share would block later
      // ones.
      isSharing.current = false;
    }
  };
  return (
    <Box className="gap-[12px]">
      <Box className="gap-[4px]">
        <Text className={ucardStyles.label}>{t('ucard.inviteCode')}</Text>
        <Text selectable={Boolean(code)} className="text-[18px] font-semibold text-fg-primary">
          {code || t('ucard.codeUnavailable')}
        </Text>
      </Box>
      {code ? (
        <GradientButton
          text={t('ucard.referralCampaign.share')}
          icon={Share2}
          isLoading={state === 'sharing'}
          disabled={disabled}
          onPress={share}
        />
      ) : null}
      {state === 'failed' ? (
        <Text accessibilityRole="alert" className="text-[13px] text-brand-warning-text">
          {t('ucard.referralCampaign.shareFailed')}
        </Text>
      ) : null}
    </Box>
  );
}

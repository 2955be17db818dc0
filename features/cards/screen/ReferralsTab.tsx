/*
 * Shows the invite code with its share action and, below it, the earnings from referrals.
 * Everything comes from the controller, which also loads further pages when asked for more. The
 * invitation doesn't wait for the referrals, while the earnings appear only once they are there.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { UCardController } from '../controller/ucardController';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardGroup } from '../kit/UCardGroup';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import type { UCardReferralItem, UCardReferrals } from '../records/referrals';
import { shareUCardInvitation } from './shareUCardInvitation';
import { UCardReferral } from './UCardReferral';

/** The holder's invite code, and what it has brought. */
export function ReferralsTab({ controller }: { controller: UCardController }) {
  const t = useT();
  // Either may still be missing: the rate then falls back to '0', and the invitation is drawn
  // without a code.
  const { config, referrals, busy, loading } = controller;
  return (
    <Box className="gap-[20px]">
      <UCardReferral
        commissionRate={config?.commissionRate ?? '0'}
        inviteCode={referrals?.inviteCode}
        disabled={busy || loading}
        onShare={(code) =>
          shareUCardInvitation(code, (values) =>
            t('ucard.referralCampaign.shareMessage', { ...values }),
          )
        }
      />
      {referrals ? (
        <Earnings
          referrals={referrals}
          disabled={busy || loading}
          onMore={() => void controller.loadReferrals(true)}
        />
      ) : null}
    </Box>
  );
}

interface EarningsProps {
  referrals: UCardReferrals;
  /**
   * Holds back only the action for more, so that a page isn't asked for while another load runs.
   * The figures stay visible.
   */
  disabled: boolean;
  onMore: () => void;
}

function Earnings({ referrals, disabled, onMore }: EarningsProps) {
  const t = useT();
  // Amounts of different assets can't be summed, so each keeps its name: 5 USDT and 2 BNB read "5
  // USDT + 2 BNB". An empty list joins to an empty text, and `pendingAmount` is shown instead.
  const pending = referrals.pendingByAsset.map(({ asset, amount }) => `${amount} ${asset}`);
  // Null marks the last page. Comparing with null, rather than testing for a falsy value, keeps a
  // page number of 0 valid.
  return (
    <UCardGroup>
      <UCardDetailRow
        label={t('ucard.referralCampaign.pendingAmount')}
        value={pending.join(' + ') || referrals.pendingAmount}
      />
      <UCardDetailRow
        label={t('ucard.referralCampaign.creditedAmount')}
        value={referrals.creditedAmount}
      />
      {referrals.items.length ? (
        referrals.items.map((item) => <Referred key={item.orderNo} item={item} />)
      ) : (
        <Text className={ucardStyles.footnote}>{t('ucard.referralCampaign.empty')}</Text>
      )}
      {referrals.nextPage === null ? null : (
        <UCardTextAction label={t('ucard.more')} disabled={disabled} onPress={onMore} />
      )}
    </UCardGroup>
  );
}

/**
 * One referred order, named by the first of name, email and phone that isn't empty. The card type
 * stands in when there is none of them.
 */
function Referred({ item }: { item: UCardReferralItem }) {
  const t = useT();
  const brand = useBrandTokens();
  // Any type other than 'physical' is labelled as virtual.
  const type = item.cardType === 'physical' ? t('ucard.physical') : t('ucard.virtual');
  return (
    <Box className="border-t-hairline pt-[12px]" style={{ borderColor: brand.sheetBorder }}>
      <UCardDetailRow
        label={item.referredName || item.referredEmail || item.referredPhone || type}
        value={`${item.amount} ${item.asset}`}
      />
    </Box>
  );
}

/*
 * Turns a filled-in form into the review shown before sending, or into the key of an error.
 * reviewPacket joins form and place into an input, tests it against the config's rules, the paying
 * account and the balance, and returns just the change for the view; it sends nothing.
 */
import type {
  RedPacketDraftInput,
  RedPacketKind,
  SocialWalletState,
} from '@/im/model/money/redPacketRecords';
import { validateRedPacketDraft } from '@/im/model/money/redPacketRules';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { parseSocialWalletUnits } from '@/im/model/money/socialWalletUnits';
import type { RedPacketForm, RedPacketView } from './imRedPacketsController';
import type { RedPacketSurroundings } from './redPacketSurroundings';

/** Shows what would be sent, or why it can't be. */
export function reviewPacket(
  view: RedPacketView,
  { kind, targetId, receiptsOnly, address }: RedPacketSurroundings,
  form: RedPacketForm,
  requestId: string,
): Partial<RedPacketView> {
  const { config, wallet, asset } = view;
  if (!kind || !targetId || receiptsOnly) return { error: 'social.redPacketInvalid' };
  const review = toInput(form, { requestId, asset, conversationType: kind, targetId });
  // No config means no fault here, but isReady below still refuses.
  const fault = config ? validateRedPacketDraft(review, config) : null;
  if (fault === 'unequalAmount') return { error: 'social.redPacketUnequal' };
  const payer = wallet?.spendAddress?.toLowerCase();
  // Comes before the general checks, so that a wrong account is named as the reason.
  if (payer && payer !== address.toLowerCase()) return { error: 'social.redPacketWrongWallet' };
  const isReady = view.draftReady && !view.pending && config?.enabled && !fault;
  const isPayable = wallet && payer && isAffordable(wallet, review);
  return isReady && isPayable ? { error: null, review } : { error: 'social.redPacketInvalid' };
}

interface Place {
  requestId: string;
  asset: SocialWalletAsset;
  conversationType: RedPacketKind;
  targetId: string;
}

/** Between two people there is nothing to split. */
function toInput(form: RedPacketForm, place: Place): RedPacketDraftInput {
  const { amount, blessing, policy, password } = form;
  const isPrivate = place.conversationType === 'private';
  // A password goes along only under its own policy and when it isn't empty.
  return {
    ...place,
    amount,
    count: isPrivate ? 1 : Number(form.count),
    mode: isPrivate ? 'equal' : form.mode,
    blessing,
    claimPolicy: policy,
    ...(policy === 'password' && password && { password }),
  };
}

function isAffordable({ balances }: SocialWalletState, review: RedPacketDraftInput): boolean {
  const { asset, amount } = review;
  const available = balances.find((balance) => balance.asset === asset)?.available ?? '';
  // Compared as units, not text: for USDT "10" is 1000n and "100.00" 10000n. An amount that can't
  // be parsed counts as not affordable.
  const units = parseSocialWalletUnits(available, asset);
  const needed = parseSocialWalletUnits(amount, asset);
  return units !== undefined && needed !== undefined && needed <= units;
}

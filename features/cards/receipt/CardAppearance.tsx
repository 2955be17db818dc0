/*
 * Shows what the ordered card looks like: a small picture beside its type, finish, nickname and
 * review status, with the design actions below. CardAppearance reads the look once from the order
 * and the controller and passes that same value to the picture and the actions, so they can't
 * disagree about the finish or the review.
 */
import CreditCard from 'lucide-react-native/icons/credit-card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardStill } from '../art/UCardStill';
import { UCardOrderFinish } from '../kit/UCardOrderFinish';
import { ucardStyles } from '../kit/ucardStyles';
import { type CardLook, readCardLook } from './cardLook';
import { DesignActions } from './DesignActions';
import type { ReceiptPartProps } from './receiptState';

export function CardAppearance(props: ReceiptPartProps) {
  const { controller, order } = props;
  const t = useT();
  // Nickname and review status appear only where the look has them. The status is a polite live
  // region, so that a screen reader announces a change without interrupting.
  const look = readCardLook(order, controller);
  return (
    <Box className="gap-[12px]">
      <Box className="flex-row gap-[16px]">
        <Thumbnail {...props} look={look} />
        <Box className="min-w-0 flex-1 gap-[4px]">
          <Text className="text-[16px] font-semibold leading-[23px] text-fg-primary">
            {order.cardType === 'physical' ? t('ucard.physical') : t('ucard.virtual')}
          </Text>
          <UCardOrderFinish finish={look.finish} />
          {look.nickname ? (
            <Text className={ucardStyles.footnote}>
              {t('ucard.diy.nicknameValue', { name: look.nickname })}
            </Text>
          ) : null}
          {look.reviewStatus ? (
            <Text accessibilityLiveRegion="polite" className={ucardStyles.footnote}>
              {t(`ucard.diy.reviewStatus.${look.reviewStatus}`)}
            </Text>
          ) : null}
        </Box>
      </Box>
      <DesignActions {...props} look={look} />
    </Box>
  );
}

interface ThumbnailProps extends ReceiptPartProps {
  look: CardLook;
}

function Thumbnail({ controller, order, callbacks, look }: ThumbnailProps) {
  const t = useT();
  const brand = useBrandTokens();
  // Without a finish there is no card to draw, and the placeholder can't be pressed, just as
  // DesignActions leaves out its preview action. At 96 wide, the ratio 350 / 220 makes it about 60
  // high.
  if (!look.finish) {
    return (
      <Box
        className="w-[96px] items-center justify-center self-start rounded-[4px] border-hairline"
        style={{ aspectRatio: 350 / 220, borderColor: brand.sheetBorder }}
      >
        <Icon as={CreditCard} size="xl" className="text-fg-muted" />
      </Box>
    );
  }
  // Either picture may be absent; its address then becomes undefined, never null.
  const { background, signature } = controller.designMedia;
  // The label on the Pressable speaks for the whole picture. The drawing inside is hidden from
  // screen readers and takes no touches, so a tap reaches the Pressable.
  return (
    <Pressable
      accessibilityLabel={t('ucard.design.previewCard')}
      onPress={() => callbacks.onPreview(order.orderNo)}
      className="w-[96px] self-start active:opacity-80"
    >
      <Box aria-hidden importantForAccessibility="no-hide-descendants" pointerEvents="none">
        <UCardStill
          compact
          physical={order.cardType === 'physical'}
          finish={look.finish}
          nickname={look.nickname}
          backgroundUri={background?.uri ?? undefined}
          signatureUri={signature?.uri ?? undefined}
        />
      </Box>
    </Pressable>
  );
}

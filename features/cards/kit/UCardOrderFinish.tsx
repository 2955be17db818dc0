/*
 * Shows an order's finish as a coloured dot with its name, or a plain text without a dot if the
 * finish is null.
 */
import '@/ui/i18n/messages/ucard';
import '@/ui/i18n/messages/ucardArtwork';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { UCardFinishDot } from '../art/UCardFinishDot';
import type { UCardFinish } from '../records/cardValues';

/** The finish that an order was given, if any. */
export function UCardOrderFinish({ finish }: { finish: UCardFinish | null }) {
  const t = useT();
  // The message key is built from the finish, so each finish needs its own text under
  // "ucard.preview".
  return (
    <Box className="flex-row items-center gap-[8px]">
      {finish ? <UCardFinishDot finish={finish} /> : null}
      <Text className="text-[13px] leading-[18px] text-fg-secondary">
        {finish ? t(`ucard.preview.${finish}`) : t('ucard.design.finishNotSelected')}
      </Text>
    </Box>
  );
}

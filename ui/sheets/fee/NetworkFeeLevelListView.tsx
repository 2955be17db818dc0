/*
 * Lists the fee levels a user can pick, each with its expected time, gas price, total cost and a
 * speed bar. The list component looks up the quote of each level, turns it into finished strings
 * and passes them to a row that only lays them out. A tap reports the level through onChoose; the
 * selection itself is owned by the caller.
 */
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import { formatEstimatedTime } from '@/wallet/format/formatEstimatedTime';
import type { FeeLevel, NetworkFees } from '@/wallet/transferFee';
import { useOptionLook } from '../useOptionLook';
import { type FeeTransaction, formatGasPrice, priceQuote } from './feeCost';
import { NetworkFeeLevelBar } from './NetworkFeeLevelBar';

/**
 * The order here is the order on screen. The quotes' average level is not offered; customFee.ts
 * draws on it to prefill the custom form.
 */
const LEVELS: readonly { level: FeeLevel; label: MessageKey; barLength: number }[] = [
  { level: 'fast', label: 'web3.fee.fast', barLength: 2 },
  { level: 'rapid', label: 'web3.fee.rapid', barLength: 4 },
  { level: 'custom', label: 'web3.fee.custom', barLength: 0 },
];

/**
 * Stands in for time and cost on the custom row, whose fee is unknown until the form is applied.
 */
const NOTHING = '—';

interface NetworkFeeLevelListViewProps {
  transaction: FeeTransaction;
  quotes?: NetworkFees;
  selectedLevel: FeeLevel;
  onChoose: (level: FeeLevel) => void;
}

export function NetworkFeeLevelListView(props: NetworkFeeLevelListViewProps) {
  const { transaction, quotes, selectedLevel, onChoose } = props;
  const t = useT();
  return (
    <Box className="w-full gap-[12px] px-[16px]">
      {LEVELS.map(({ level, label, barLength }) => {
        // Undefined while quotes are still absent. The rows are drawn all the same: the time is
        // then formatted from 0 and the cost is an empty string.
        const quote = quotes?.[level];
        const isCustom = level === 'custom';
        return (
          <LevelRow
            key={level}
            level={level}
            title={t(label)}
            time={isCustom ? NOTHING : formatEstimatedTime(quote?.estimatedTime ?? 0)}
            price={
              isCustom
                ? t('web3.fee.customHintList')
                : formatGasPrice(transaction, quote?.maxFeePerGas)
            }
            cost={isCustom ? NOTHING : priceQuote(transaction, quote).costStr}
            barLength={barLength}
            isSelected={level === selectedLevel}
            onPress={() => onChoose(level)}
          />
        );
      })}
    </Box>
  );
}

interface LevelRowProps {
  level: FeeLevel;
  title: string;
  time: string;
  price: string;
  cost: string;
  barLength: number;
  isSelected: boolean;
  onPress: () => void;
}

/**
 * A component of its own because useOptionLook is a hook: each row calls it once for itself,
 * instead of the list calling it inside a loop.
 */
function LevelRow(props: LevelRowProps) {
  const look = useOptionLook(props.isSelected);
  return (
    <Pressable
      testID={`fee-${props.level}`}
      aria-selected={props.isSelected}
      onPress={props.onPress}
      className="gap-[6px] rounded-[16px] border px-[16px] py-[12px] active:opacity-80"
      style={look}
    >
      <Box className="flex-row items-center justify-between gap-[12px]">
        <Text className="font-medium">{props.title}</Text>
        <Text size="sm" className="text-fg-secondary">
          {props.time}
        </Text>
      </Box>
      <Box className="flex-row flex-wrap items-center justify-between gap-x-[12px]">
        <Text size="sm" className="text-fg-secondary">
          {props.price}
        </Text>
        <Text size="sm" className="text-fg-secondary">
          {props.cost}
        </Text>
      </Box>
      <NetworkFeeLevelBar length={props.barLength} />
    </Pressable>
  );
}

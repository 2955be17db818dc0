/*
 * Lets the user send a topic to a place typed as a number, or straight to the first or last one.
 * The outer component opens and titles the sheet; Places keeps the typed text and reports the
 * choice through onMove. People count places from 1 and onMove from 0, so the conversion happens
 * here.
 */
import { useState } from 'react';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';

interface GroupTopicPositionSheetProps {
  /** The sheet is open while there is one. */
  topic: GroupTopic | undefined;
  /**
   * How many places there are. It must be at least 1, because the button for the last place passes
   * count - 1.
   */
  count: number;
  onClose: () => void;
  /** Gets a place that is counted from 0. */
  onMove: (index: number) => void;
}

const MAX_DIGITS = 3;

/** Moves a topic far, without a press for each step. */
export function GroupTopicPositionSheet(props: GroupTopicPositionSheetProps) {
  // The topic's id is the key of Places, so another topic starts with an empty field and not with
  // the number typed for the one before.
  const { topic, onClose } = props;
  const t = useT();
  return (
    <SheetShell isOpen={topic !== undefined} onClose={onClose}>
      <SheetHeader
        title={topic && t('channelOrder.moveTo', { name: topic.title })}
        onClose={onClose}
        noBorder
      />
      {topic ? <Places key={topic.topicId} {...props} /> : null}
    </SheetShell>
  );
}

function Places({ count, onMove }: GroupTopicPositionSheetProps) {
  const t = useT();
  const [text, setText] = useState('');
  // Anything but plain digits becomes 0, which is never a place. With a count of 12, "3" calls
  // onMove(2), while "0", "13" and "1.5" leave the button disabled.
  const place = /^\d+$/.test(text) ? Number(text) : 0;
  const isPlace = place >= 1 && place <= count;
  const move = () => {
    // Checked again here because submitting from the keyboard doesn't go through the disabled
    // button.
    if (isPlace) onMove(place - 1);
  };
  return (
    <Box className="gap-[12px] px-[16px] pb-[8px]">
      <Text className="text-fg-secondary">{t('channelOrder.positionHint', { count })}</Text>
      <Input>
        <InputField
          value={text}
          keyboardType="number-pad"
          maxLength={MAX_DIGITS}
          accessibilityLabel={t('channelOrder.position')}
          placeholder={t('channelOrder.position')}
          onChangeText={setText}
          onSubmitEditing={move}
        />
      </Input>
      <AppButton text={t('common.confirm')} disabled={!isPlace} onPress={move} />
      <AppButton variant="outline" text={t('channelOrder.first')} onPress={() => onMove(0)} />
      <AppButton
        variant="outline"
        text={t('channelOrder.last')}
        onPress={() => onMove(count - 1)}
      />
    </Box>
  );
}

/*
 * Shows a member's mining state on a card and lets a viewer with the right freeze it. The card
 * draws what a MiningRestriction holds and opens that holder while the screen is in focus. The
 * freeze button starts editing, which draws the text sheet, and the sheet hands the reason to the
 * holder. The holder's state then decides whether the sheet goes or stays with an error.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { MiningRestriction } from './MiningRestriction';
import { NativeImGroupEditSheet } from './NativeImGroupEditSheet';

interface NativeImMarudoMiningRestrictionProps {
  groupId: string;
  userId: string;
}

/**
 * Passed to the sheet in place of its own limit of 50.
 */
const MAX_REASON = 500;

/** Whether a member of an official community may mine; whoever may can stop it, with a reason. */
export function NativeImMarudoMiningRestriction(props: NativeImMarudoMiningRestrictionProps) {
  const { groupId, userId } = props;
  const t = useT();
  const { warningText } = useBrandTokens();
  // The key names both group and member, so the scope belongs to this one pair.
  const isCurrent = useNativeImOperationScope(`marudo-freeze:${groupId}:${userId}`);
  const isFocused = useNativeImSceneFocus();
  // The holder is tied to isCurrent, which it also asks before it starts a request or accepts an
  // answer.
  const holder = useScopedObject(
    isCurrent,
    () => new MiningRestriction(groupId, userId, isCurrent),
  );
  // open returns its own closing function, which React runs as the cleanup when focus is lost or
  // the card goes. Coming back opens the holder again and asks for a fresh record.
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  // The holder's functions are handed over without a call, here and as handlers below. Its own
  // edit, stopEditing and freeze are arrow fields, so they keep their this.
  const { record, error, busy, isEditing } = useSyncExternalStore(
    holder.subscribe,
    holder.getState,
  );
  // A missing record gives false here, but the card doesn't call that active: it tests the record
  // itself and says that the state is unknown.
  const isFrozen = record?.miningFrozen === true;
  return (
    <View className="mx-[16px] my-[6px] gap-[8px] rounded-[14px] bg-brand-action-surface p-[14px]">
      <Text bold>{t('marudoModeration.title')}</Text>
      <Text size="sm" className="text-fg-secondary" style={isFrozen && { color: warningText }}>
        {t(
          isFrozen
            ? 'marudoModeration.frozen'
            : record
              ? 'marudoModeration.active'
              : 'marudoModeration.unknown',
        )}
      </Text>
      {record?.reason ? (
        <Text size="sm" className="text-fg-secondary">
          {record.reason}
        </Text>
      ) : null}
      {error ? (
        <>
          <Text size="sm" accessibilityLiveRegion="polite">
            {error}
          </Text>
          <AppButton
            text={t('common.retry')}
            variant="outline"
            size="sm"
            disabled={busy}
            onPress={() => void holder.load()}
          />
        </>
      ) : null}
      {record?.canFreeze ? (
        <AppButton
          text={t('marudoModeration.freeze')}
          intent="danger"
          size="sm"
          disabled={busy || error !== ''}
          onPress={holder.edit}
        />
      ) : null}
      {isEditing ? (
        <NativeImGroupEditSheet
          title={t('marudoModeration.reason')}
          initialValue=""
          multiline
          destructive
          confirmLabel={t('marudoModeration.freeze')}
          maxLength={MAX_REASON}
          busy={busy}
          error={error}
          onClose={holder.stopEditing}
          onSave={holder.freeze}
        />
      ) : null}
    </View>
  );
}

/*
 * Draws the sheet from which prepared comments are kept for each language and posted into a live
 * room by a robot. A LiveRobot object holds the comments, the draft and the busy flag; the
 * component subscribes to it and passes it the user's actions. Whether the robot is configured and
 * enabled is not read from that object but from the config given by the parent. The chosen
 * language is local state: it filters the list and goes along when a comment is added or the robot
 * is told to speak.
 */
import '@/ui/i18n/messages/liveSheets';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useNativeImConfirmation } from '@/features/messaging-kit/useNativeImConfirmation';
import * as robotService from '@/im/requests/live/robot';
import { useLatest } from '@/im/session/useLatest';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { MemberAction } from './LiveMemberRow';
import { type ImLiveRobotConfig, LiveRobot, type RobotLocale } from './LiveRobot';

interface NativeImLiveRobotSheetProps {
  /**
   * Governs visibility only. As long as the parent keeps the component mounted, the chosen
   * language outlasts closing, and each opening loads the comments again.
   */
  open: boolean;
  roomId: string;
  /**
   * The sheet keeps no copy of this, so its texts and buttons change only once the parent passes a
   * new value. Without `configured` the robot cannot be switched, and without `enabled` it cannot
   * be told to speak.
   */
  config: ImLiveRobotConfig;
  onConfigChange: (config: ImLiveRobotConfig) => void;
  onError: (text: string) => void;
  onClose: () => void;
}

/**
 * Each label is written in its own language and does not pass through `t`, so it reads the same
 * whatever language the app is in.
 */
const LOCALES: readonly (readonly [RobotLocale, string])[] = [
  ['zh-CN', '中文'],
  ['en-US', 'English'],
];
/**
 * The input field enforces this while typing. The add button tests only for blank text, not for
 * length.
 */
const LONGEST = 255;

/** Lets a robot comment in the room, with what its host has written. */
export function NativeImLiveRobotSheet(props: NativeImLiveRobotSheetProps) {
  const { open, roomId, config, onClose } = props;
  const t = useT();
  const { height } = useWindowDimensions();
  const [locale, setLocale] = useState<RobotLocale>('zh-CN');
  const isCurrent = useNativeImOperationScope(`live-robot:${roomId}`);
  // The robot object outlives single renders, so it is given what useLatest returns and not the
  // callbacks of the render that happened to create it.
  const onError = useLatest(props.onError);
  const onConfigChange = useLatest(props.onConfigChange);
  // The whole request module serves as the service, so its exports have to fit what LiveRobot
  // expects under that name.
  const robot = useScopedObject(
    isCurrent,
    () => new LiveRobot(roomId, { isCurrent, service: robotService, onError, onConfigChange }),
  );
  // `subscribe` and `getState`, like `setDraft` further down, are handed over without their
  // object, so they must work without a `this` from the caller. `getState` must also return the
  // same reference until something changes, or React would keep rendering.
  const { comments, draft, isBusy } = useSyncExternalStore(robot.subscribe, robot.getState);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();
  // Runs on opening, and again if another robot object arrives while the sheet is open. Closing
  // cancels nothing here.
  useEffect(() => {
    if (open) void robot.load();
  }, [robot, open]);
  // With two comments in 'zh-CN' and one in 'en-US', choosing English lists one. The send button
  // looks at this filtered list too, so it is disabled for a language without comments even if the
  // other has some.
  const shown = comments.filter((comment) => comment.locale === locale);

  const askToRemove = (commentId: string | number) =>
    showNativeImConfirmation({
      title: t('social.liveRobotDeleteTitle'),
      message: t('social.liveRobotDeleteConfirm'),
      cancelLabel: t('common.cancel'),
      confirmLabel: t('social.liveRobotConfirmDelete'),
      // The id is fixed when the question is asked, so switching the language before answering
      // does not change which comment goes.
      onConfirm: () => void robot.remove(commentId),
    });
  // The shell does not scroll, because the list inside does. That list takes the space left over,
  // so the view around it needs a definite height: in a window 800 high it gets 480. The
  // confirmation dialog stands beside the sheet and not within it, hence the fragment.
  return (
    <>
      <SheetShell isOpen={open} onClose={onClose} scrollable={false}>
        <SheetHeader title={t('social.liveRobotLibrary')} onClose={onClose} />
        <View
          className="gap-[12px] px-[16px] pt-[10px]"
          style={{ height: Math.floor(height * 0.6) }}
        >
          <View className="flex-row items-center gap-[10px]">
            <Text className="min-w-0 flex-1">
              {t(config.configured ? 'social.liveRobotReady' : 'social.liveRobotUnavailable')}
            </Text>
            <MemberAction
              label={t(config.enabled ? 'social.liveRobotDisable' : 'social.liveRobotEnable')}
              disabled={!config.configured || isBusy}
              busy={false}
              onPress={() => void robot.setEnabled(!config.enabled)}
            />
          </View>
          <View accessibilityRole="radiogroup" className="flex-row gap-[8px]">
            {LOCALES.map(([id, label]) => (
              <Pressable
                key={id}
                accessibilityRole="radio"
                accessibilityState={{ checked: id === locale }}
                className={`min-h-[44px] flex-1 items-center justify-center rounded-[12px] border ${id === locale ? 'border-brand-accent' : 'border-brand-safety-card-border/60'}`}
                onPress={() => setLocale(id)}
              >
                <Text size="sm">{label}</Text>
              </Pressable>
            ))}
          </View>
          <View className="flex-row items-center gap-[8px]">
            <Input className="min-w-0 flex-1">
              <InputField
                accessibilityLabel={t('social.liveRobotCommentPlaceholder')}
                placeholder={t('social.liveRobotCommentPlaceholder')}
                maxLength={LONGEST}
                value={draft}
                onChangeText={robot.setDraft}
              />
            </Input>
            <MemberAction
              label={t('common.add')}
              disabled={isBusy || draft.trim() === ''}
              busy={isBusy}
              onPress={() => void robot.add(locale)}
            />
          </View>
          <ScrollView className="flex-1" keyboardShouldPersistTaps="handled">
            {shown.map(({ id, content }) => (
              <View key={id} className="min-h-[52px] flex-row items-center gap-[8px] py-[4px]">
                <Text numberOfLines={3} className="min-w-0 flex-1">
                  {content}
                </Text>
                <Pressable
                  accessibilityLabel={t('social.liveRobotDeleteTitle')}
                  className="min-h-[44px] min-w-[44px] items-center justify-center active:opacity-70"
                  onPress={() => askToRemove(id)}
                >
                  <Icon as={Trash2} size={18} />
                </Pressable>
              </View>
            ))}
          </ScrollView>
          <AppButton
            text={t('social.liveRobotSendNow')}
            disabled={!config.enabled || isBusy || shown.length === 0}
            onPress={() => void robot.say(locale)}
          />
        </View>
      </SheetShell>
      {confirmationDialog}
    </>
  );
}

/*
 * Draws a sliding panel of debug controls for a simulated live room. It holds no state: what is
 * selected, counted or disabled is read from the sample on each render, and presses go back
 * through the sample's functions or the callbacks in the props. A press in a person's row, for
 * instance, calls the sample's edit, the hook behind it works out the seats again, and the row
 * returns with its new label. The rows follow the seated people, so they come and go with the
 * presenter and guest counts.
 */
import { Modal, ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LIVE_VIDEO_TRACK_LIMIT } from '@/im/rtc/media/liveLimits';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Choice } from './Choice';
import type { SampleMic, SamplePerson } from './samplePeople';
import { CREATOR_ID } from './samplePeople';
import { type SampleStatusId, STATUSES, VIEWPOINTS, type Viewpoint } from './sampleRoom';
import type { SampleRoom } from './useSampleRoom';

interface SettingsPanelProps {
  sample: SampleRoom;
  isOpen: boolean;
  /**
   * Runs both for the 完成 choice and for the system's own request to close, such as the Android
   * back button. The panel stays up until the owner turns isOpen off.
   */
  onClose: () => void;
  /**
   * Gets the whole viewpoint, not its id. The panel does not call the sample's own choose, so the
   * owner decides what else a choice sets off.
   */
  onChoose: (viewpoint: Viewpoint) => void;
  onOpenDirectory: () => void;
}

/**
 * One press moves a microphone a step round the ring: muted, open, speaking, then muted again.
 * Each next must lead on to another state, or some state could no longer be reached from the
 * panel.
 */
const MICS: Readonly<Record<SampleMic, { readonly label: string; readonly next: SampleMic }>> = {
  muted: { label: '麦关', next: 'open' },
  open: { label: '麦开 · 未发言', next: 'speaking' },
  speaking: { label: '发言中', next: 'muted' },
};

export function SettingsPanel(props: SettingsPanelProps) {
  const { sample, isOpen, onClose } = props;
  // Added to the list's 12 of bottom padding, so that the last choice can scroll clear of the
  // system's bottom area: an inset of 34 gives 46.
  const { bottom } = useSafeAreaInsets();
  // Follows rotation and resizing. The sheet takes at most 84% of it, 672 of 800, and what does
  // not fit scrolls.
  const { height } = useWindowDimensions();
  const { overlayScrim, pageBg } = useBrandTokens();
  const { presenters, guests, cameras, isVideo, viewpoint } = sample;
  const counts = `主持人 ${presenters} · 连麦者 ${guests}`;
  return (
    <Modal visible={isOpen} transparent animationType="slide" onRequestClose={onClose}>
      <View className="flex-1 justify-end" style={{ backgroundColor: overlayScrim }}>
        <View style={{ maxHeight: height * 0.84, backgroundColor: pageBg }}>
          <View className="flex-row items-center justify-between p-[12px]">
            <Text accessibilityRole="header" bold>
              直播布局调试
            </Text>
            <Choice label="完成" onPress={onClose} />
          </View>
          <ScrollView contentContainerStyle={{ gap: 10, padding: 12, paddingBottom: bottom + 12 }}>
            <Text size="sm">本地模拟，不开播、不使用摄像头或麦克风。</Text>
            <Text accessibilityRole="header">预览视角</Text>
            <View className="flex-row flex-wrap gap-[8px]">
              {VIEWPOINTS.map((one) => (
                <Choice
                  key={one.id}
                  label={one.label}
                  selected={one.id === viewpoint.id}
                  onPress={() => props.onChoose(one)}
                />
              ))}
              {sample.canHost ? null : (
                <Choice
                  label="模拟我已连麦"
                  selected={sample.guest !== undefined}
                  onPress={sample.toggleGuest}
                />
              )}
            </View>
            <Text accessibilityRole="header">房间状态</Text>
            <View className="flex-row flex-wrap gap-[8px]">
              {(Object.keys(STATUSES) as SampleStatusId[]).map((id) => (
                <Choice
                  key={id}
                  label={STATUSES[id].label}
                  selected={id === sample.statusId}
                  onPress={() => sample.setStatusId(id)}
                />
              ))}
            </View>
            <Text bold>
              {isVideo ? `${counts} · 视频 ${cameras}/${LIVE_VIDEO_TRACK_LIMIT}` : counts}
            </Text>
            {sample.seated.map((person) => (
              <PersonRow key={person.profile.userId} person={person} sample={sample} />
            ))}
            <Choice label="查看直播列表排序" onPress={props.onOpenDirectory} />
          </ScrollView>
        </View>
      </View>
    </Modal>
  );
}

/**
 * The camera choice exists in video mode only, while the microphone choice is there in both. Edits
 * go by user id, since the person passed in may be a copy made for the seats.
 */
function PersonRow({ person, sample }: { person: SamplePerson; sample: SampleRoom }) {
  const { profile, presenter, camera, mic } = person;
  const { userId, name } = profile;
  // The creator is tested first because that person is a presenter too and would otherwise get the
  // presenter's mark.
  const mark = userId === CREATOR_ID ? '（创建者）' : presenter ? '（主持）' : '';
  // Blocks only switching on. A camera that is already on can still be switched off in a full
  // room, which is how a place becomes free.
  const isFull = sample.cameras >= LIVE_VIDEO_TRACK_LIMIT;
  return (
    <View className="flex-row items-center gap-[8px]">
      <Text className="min-w-0 flex-1" numberOfLines={1}>
        {`${name}${mark}`}
      </Text>
      {sample.isVideo ? (
        <Choice
          label={camera ? '摄像头开' : '摄像头关'}
          selected={camera}
          disabled={!camera && isFull}
          onPress={() => sample.edit(userId, { camera: !camera })}
        />
      ) : null}
      <Choice
        label={MICS[mic].label}
        selected={mic === 'speaking'}
        onPress={() => sample.edit(userId, { mic: MICS[mic].next })}
      />
    </View>
  );
}

/*
 * Combines a sideways scrolling tool bar with the sheet of tools, both drawn from one input so
 * that they show the same state. Over video the bar folds with an animation; otherwise it is
 * simply mounted or not.
 */
import '@/ui/i18n/messages/communityEvents';
import '@/ui/i18n/messages/communityHome';
import '@/ui/i18n/messages/liveControls';
import '@/ui/i18n/messages/liveRoom';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { DescribedControl } from './DescribedControl';
import { FoldingBox } from './FoldingBox';
import { LiveToolsSheet } from './LiveToolsSheet';
import type { LiveControlInput } from './liveControlInput';
import { barControls } from './orderControls';

interface NativeImLiveRoomControlsProps extends LiveControlInput {
  hideToolbar: boolean;
  toolsOpen: boolean;
  onCloseTools: () => void;
  /** At the foot of the sheet, for who manages the room. */
  managementPanel?: ReactNode;
}

/** The room's tool bar, and the sheet with all else. */
export function NativeImLiveRoomControls(props: NativeImLiveRoomControlsProps) {
  const { presentation, hideToolbar, toolsOpen, onCloseTools, managementPanel, ...rest } = props;
  // Once the layout props are taken out, rest is the control input but for presentation, which is
  // put back here.
  const input: LiveControlInput = { presentation, ...rest };
  // Over video the hidden bar stays mounted inside its box, so its measured height is kept for
  // unfolding. Elsewhere hiding unmounts it at once.
  const isVideo = presentation === 'video';
  const bar = (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={!isVideo}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={styles.bar}
    >
      {barControls(input).map((id) => (
        <DescribedControl key={id} id={id} input={input} variant={isVideo ? 'mini' : 'compact'} />
      ))}
    </ScrollView>
  );
  return (
    <>
      {isVideo ? <FoldingBox isFolded={hideToolbar}>{bar}</FoldingBox> : null}
      {!isVideo && !hideToolbar ? bar : null}
      <LiveToolsSheet input={input} isOpen={toolsOpen} onClose={onCloseTools}>
        {managementPanel}
      </LiveToolsSheet>
    </>
  );
}

/**
 * Growing lets a few controls spread over the full width, while more than fit can still scroll.
 */
const styles = StyleSheet.create({
  bar: { flexGrow: 1, justifyContent: 'space-evenly', gap: 6, paddingVertical: 6 },
});

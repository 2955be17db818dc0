import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ChannelDrawer } from './topics/ChannelDrawer';
import { SidebarPanel } from './topics/SidebarPanel';
import { type GroupTopicSidebarMeta, useTopicSidebar } from './topics/useTopicSidebar';

export type { GroupTopicSidebarMeta };

interface GroupTopicSidebarProps {
  groupId: string;
  /** The topic that is shown: "general" is the group's own chat. */
  selectedId: string;
  /** The messaging user. */
  viewerId: string | undefined;
  /** The user looks at the conversation. */
  viewing: boolean;
  open: boolean;
  /** Beside the chat; else it lies over it. */
  docked: boolean;
  topInset: number;
  bottomInset: number;
  onOpenChange: (open: boolean) => void;
  onSelect: (topicId: string) => void;
  /** Told whenever something changes, and null at the end. */
  onMeta: (meta: GroupTopicSidebarMeta | null) => void;
}

/** The topics of a group beside its chat. Also while it is closed it tells what the chat's header shows. */
export function GroupTopicSidebar(props: GroupTopicSidebarProps) {
  const { open, docked, viewing, onOpenChange, onSelect } = props;
  const { sheetBorder } = useBrandTokens();
  const window = useWindowDimensions();
  const sidebar = useTopicSidebar(props);
  // A chat outlives its route, and a drawer lies over all pages.
  if (!open || !(docked || viewing)) return null;

  const panel = (
    <SidebarPanel
      sidebar={sidebar}
      groupId={props.groupId}
      selectedId={props.selectedId}
      viewerId={props.viewerId}
      topInset={props.topInset}
      bottomInset={props.bottomInset}
      onClose={() => onOpenChange(false)}
      onSelect={(topicId) => {
        onSelect(topicId);
        if (!docked) onOpenChange(false);
      }}
    />
  );
  return docked ? (
    <View style={[styles.docked, { borderRightColor: sheetBorder }]}>{panel}</View>
  ) : (
    <ChannelDrawer width={drawerWidth(window.width)} onClose={() => onOpenChange(false)}>
      {panel}
    </ChannelDrawer>
  );
}

/** Some of the chat stays to be seen. */
function drawerWidth(windowWidth: number): number {
  return Math.min(300, Math.max(240, windowWidth - 56));
}

const styles = StyleSheet.create({
  docked: { width: 280, borderRightWidth: StyleSheet.hairlineWidth },
});

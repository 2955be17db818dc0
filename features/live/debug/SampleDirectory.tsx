/*
 * Shows the live directory with sample rooms, so its sorting and search can be tried without a
 * server's data. The search text is the one piece of state: typing updates it, the directory is
 * built again from it, and the content gets both. Refreshing and category filtering do nothing
 * here.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { buildLiveDirectory } from '@/im/model/live/liveDirectory';
import { Text } from '@/ui/text/Text';
import { NativeImLiveDirectoryContent } from '../home/NativeImLiveDirectoryContent';
import { Choice } from './Choice';
import { SAMPLE_DIRECTORY } from './sampleRoom';
import type { SampleRoom } from './useSampleRoom';

/**
 * Switches categories off; refresh is still given, as an async function that does nothing.
 */
const NO_CATEGORIES = { enabled: false, categories: [], error: false, refresh: async () => {} };

interface SampleDirectoryProps {
  people: SampleRoom['people'];
  /**
   * Runs for the button at the top and also when a room is opened, whichever room it is.
   */
  onLeave: () => void;
}

/** How the directory sorts rooms of every kind. */
export function SampleDirectory({ people, onLeave }: SampleDirectoryProps) {
  const { top, bottom } = useSafeAreaInsets();
  const [query, setQuery] = useState('');
  // Built on each render, so a new query takes effect at once.
  const directory = buildLiveDirectory({
    rooms: SAMPLE_DIRECTORY,
    groups: [],
    profiles: people,
    userId: 'layout-viewer',
    query,
  });
  return (
    <View className="flex-1 bg-brand-page-bg" style={{ paddingTop: top }}>
      <View className="flex-row items-center justify-between p-[12px]">
        <Text accessibilityRole="header" bold>
          直播列表 · 本地调试
        </Text>
        <Choice label="回调试房间" onPress={onLeave} />
      </View>
      <NativeImLiveDirectoryContent
        directory={directory}
        categoryMetadata={NO_CATEGORIES}
        categoryFilter=""
        groups={[]}
        profiles={people}
        query={query}
        onQueryChange={setQuery}
        connection="connected"
        refreshing={false}
        bottomInset={bottom}
        onRefresh={() => {}}
        onCategoryFilterChange={() => {}}
        onOpen={onLeave}
      />
    </View>
  );
}

/*
 * Lays out the attachment tiles in groups, as listTrayEntries gives them for the rights passed in,
 * with a line between one group and the next.
 */
import '@/ui/i18n/messages/messageActions';
import '@/ui/i18n/messages/messagingActions';
import '@/ui/i18n/messages/messagingKit';
import '@/ui/i18n/messages/messagingTray';
import { View } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { TrayTile } from './composer/TrayTile';
import { listTrayEntries, type TrayRights } from './composer/trayEntries';

/** What can be sent besides texts. */
export function ImAttachmentTray(rights: TrayRights) {
  const { sheetBorder } = useBrandTokens();
  // Empty groups go before the layout, so the first visible group has index 0 and gets no line
  // above it, and each group has a first entry whose label serves as its key.
  const groups = listTrayEntries(rights).filter((entries) => entries.length > 0);
  return (
    <View className="gap-[12px] px-[12px] py-[12px]">
      {groups.map((entries, index) => (
        <View
          key={entries[0]?.label}
          className="flex-row flex-wrap gap-y-[10px]"
          style={index > 0 && { borderTopWidth: 1, borderTopColor: sheetBorder, paddingTop: 12 }}
        >
          {entries.map((entry) => (
            <TrayTile key={entry.label} entry={entry} />
          ))}
        </View>
      ))}
    </View>
  );
}

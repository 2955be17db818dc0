/*
 * Draws up to two of a member's titles as small badges, with a count of the rest, and opens a
 * sheet listing all of them on a press. The untyped source goes through `readMemberTitles` on each
 * render, and both the row and the sheet use that one list, so their order agrees.
 */
import '@/ui/i18n/messages/groupTitleBadges';
import { useState } from 'react';
import { Text as PlainText, StyleSheet, View } from 'react-native';
import { readMemberTitles } from '@/im/model/groups/groupTitles';
import { useT } from '@/ui/i18n/t';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useTextTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { useGroupTitleColors } from './useGroupTitleColors';

interface GroupTitleBadgesProps {
  /** The `catalogTitles` of a member’s record. */
  titles: unknown;
  /**
   * Limits the whole row, count included; a single badge has its own limit of 76.
   */
  maxWidth?: number;
}

const SHOWN = 2;

/** The first titles of a member, beside the name; all of them in a sheet. */
export function GroupTitleBadges({ titles: source, maxWidth = 140 }: GroupTitleBadgesProps) {
  const t = useT();
  const colors = useGroupTitleColors();
  const { muted } = useTextTokens();
  // Has three values: `undefined` until the first press, so that a long list of members mounts no
  // sheets, then true or false. After closing, the sheet stays mounted with `isOpen` false.
  const [isOpen, setOpen] = useState<boolean>();
  const titles = readMemberTitles(source);
  // Has to stay below the hooks, which must run in the same order on each render.
  if (titles.length === 0) return null;

  // Five titles give 3, shown as "+3"; one title gives -1, and no count is drawn.
  const others = titles.length - SHOWN;
  return (
    <>
      <Pressable
        accessibilityLabel={t('groupTitles.viewAll')}
        hitSlop={HIT_SLOP}
        style={[styles.row, { maxWidth }]}
        onPress={() => setOpen(true)}
      >
        {titles.slice(0, SHOWN).map(({ titleId, name, color }) => (
          <View key={titleId} style={[styles.badge, { borderColor: colors[color] }]}>
            <PlainText
              allowFontScaling={false}
              numberOfLines={1}
              style={[styles.text, { color: colors[color] }]}
            >
              {name}
            </PlainText>
          </View>
        ))}
        {others > 0 ? <Text style={[styles.text, { color: muted }]}>+{others}</Text> : null}
      </Pressable>
      {isOpen === undefined ? null : (
        <SheetShell isOpen={isOpen} onClose={() => setOpen(false)}>
          <SheetHeader
            title={t('groupTitles.memberTitles')}
            onClose={() => setOpen(false)}
            noBorder
          />
          <View className="gap-[12px] px-[16px] pb-[16px]">
            {titles.map(({ titleId, name, color }) => (
              <Text key={titleId} style={{ color: colors[color] }}>
                {name}
              </Text>
            ))}
          </View>
        </SheetShell>
      )}
    </>
  );
}

const HIT_SLOP = 8;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  badge: {
    flexShrink: 1,
    maxWidth: 76,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 4,
    paddingHorizontal: 4,
  },
  text: { fontSize: 10, lineHeight: 14 },
});

/*
 * Shows the sheet for a pressed message with one of three bodies: a question that has to be
 * answered first, the wide palette of reactions, or the quick reactions above the list of actions.
 * The question wins over the palette, whatever the user had unfolded. Both reaction views report
 * to the same handler, so a choice is treated alike wherever it is made.
 */
import '@/ui/i18n/messages/messageActions';
import { useState } from 'react';
import { View } from 'react-native';
import { useScopedState } from '@/im/session/useScopedState';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { HiddenHeading } from '@/ui/text/HiddenHeading';
import { ActionList } from './actions/ActionList';
import { ActionQuestion } from './actions/ActionQuestion';
import { QuickReactions } from './actions/QuickReactions';
import { ReactionPalette } from './actions/ReactionPalette';
import type { ImMessageActionSheet } from './useImMessageActionSheet';

interface NativeImMessageActionSheetProps {
  controller: ImMessageActionSheet;
}

/** What can be done with the message that was pressed. */
export function NativeImMessageActionSheet({ controller }: NativeImMessageActionSheetProps) {
  const { open, close } = controller;
  const [isExpanded, setExpanded] = useScopedState(open, false);
  // Still seen while the sheet goes away.
  const [last, setLast] = useState(controller);
  // React renders again at once when state is set during a render. The comparison ends that after
  // one extra pass, because `last` then is the controller.
  if (open && last !== controller) setLast(controller);
  // Once `open` is false, title, actions and body come from the last open controller, so they
  // don't change under the closing sheet.
  const shown = open ? controller : last;

  const react = (id: string) => {
    // A second press on a reaction that is still pending does nothing, and leaves the palette as
    // it is.
    if (shown.isReactionPending(id)) return;
    setExpanded(false);
    shown.react(id);
  };
  return (
    <SheetShell isOpen={open} onClose={close}>
      {shown.confirming || shown.choosingReason ? (
        <ActionQuestion controller={shown} />
      ) : isExpanded ? (
        <ReactionPalette controller={shown} onReact={react} onCollapse={() => setExpanded(false)} />
      ) : (
        <View className="gap-[10px] px-[16px] pb-[8px]">
          <HiddenHeading title={shown.title} />
          {shown.reactable ? (
            <QuickReactions controller={shown} onReact={react} onExpand={() => setExpanded(true)} />
          ) : null}
          <ActionList actions={shown.actions} />
        </View>
      )}
    </SheetShell>
  );
}

/*
 * Draws the editor of the user's own profile in one of two frames, with the state of
 * `useProfileEditor` feeding both the body and the avatar buttons in the header. `useStackHeader`
 * picks the frame: the settings shell with the body as cards, or messaging's own header over a
 * scroll view that minds the keyboard. When `canEdit` is false, the body is `MessagingEntryState`
 * in either frame.
 */
import '@/ui/i18n/messages/messagingActions';
import { useT } from '@/ui/i18n/t';
import { SecondPageShell } from '@/ui/page/SecondPageShell';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { ImDetailHeader } from '../messaging-kit/ImDetailHeader';
import { MessagingEntryState } from '../messaging-kit/MessagingEntryState';
import { AvatarButtons } from './profile/own/AvatarButtons';
import { ProfileEditorPage } from './profile/own/ProfileEditorPage';
import { useProfileEditor } from './profile/own/useProfileEditor';

interface NativeImProfileEditScreenProps {
  /** Opened by the row that shows the user's own QR code. */
  qrRoute?: '/im/social/qr' | '/config/qr';
  /** The settings show it under their own header. */
  useStackHeader?: boolean;
}

/**
 * Lets short content stretch to the height of the viewport, while longer content can still scroll.
 */
const FULL_HEIGHT = { flexGrow: 1 };

/** What the user shows of themselves, and the ways to change it. */
export function NativeImProfileEditScreen(props: NativeImProfileEditScreenProps) {
  const { qrRoute = '/im/social/qr', useStackHeader = false } = props;
  const t = useT();
  const page = useProfileEditor();
  const title = t('imProfile.myProfile');
  // The buttons need an avatar in the draft and go while `isNaming` holds; `null` leaves that side
  // of the header empty.
  const buttons =
    page.canEdit && page.draft.avatar && !page.draft.isNaming ? (
      <AvatarButtons page={page} />
    ) : null;
  const content = page.canEdit ? (
    <ProfileEditorPage page={page} qrRoute={qrRoute} asCards={useStackHeader} />
  ) : (
    <MessagingEntryState />
  );
  if (useStackHeader) {
    return (
      <SecondPageShell
        title={title}
        headerRight={() => buttons}
        contentContainerStyle={FULL_HEIGHT}
      >
        {content}
      </SecondPageShell>
    );
  }
  return (
    <Box className="flex-1 bg-brand-page-bg">
      <ImDetailHeader title={title} right={buttons} />
      <KeyboardAwareScrollView
        bottomOffset={12}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={PAGE}
      >
        {content}
      </KeyboardAwareScrollView>
    </Box>
  );
}

/**
 * Stands below the component that uses it, which works because rendering starts after the whole
 * module has run.
 */
const PAGE = { ...FULL_HEIGHT, paddingBottom: 24 };

/*
 * Shows the form for a new live room in a sheet, with a footer button that creates the room or
 * enters the one that exists. The values come from form, and each field sends just its changed
 * part to creation.edit, from where it returns as a new form. describeEligibility weighs form and
 * facts once per render, and both the panel and the button use its result, so they can't disagree.
 */
import '@/ui/i18n/messages/liveCreation';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LiveCreation } from '@/im/session/live/liveCreation';
import type { LiveCreationFacts, LiveCreationForm } from '@/im/session/live/liveCreationForm';
import type { NativeImLiveMetadata } from '@/im/session/live/useNativeImLiveMetadata';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { SheetShell } from '@/ui/sheet/SheetShell';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { useKeyboardHeight } from '@/ui/toolkit/keyboard';
import { styles } from '../../details/liveSheetStyles';
import { NativeImLiveDetailsFields } from '../../details/NativeImLiveDetailsFields';
import { NativeImLiveCategorySelection } from '../NativeImLiveCategorySelection';
import { describeEligibility } from './describeEligibility';
import { ExistingRoom } from './ExistingRoom';
import { LiveEligibilityPanel } from './LiveEligibilityPanel';
import { LiveModeField, LiveTypeField, LiveVisibilityField } from './LiveFormFields';

interface LiveCreateSheetProps {
  creation: LiveCreation;
  form: LiveCreationForm;
  facts: LiveCreationFacts;
  metadata: NativeImLiveMetadata;
  isCurrent: () => boolean;
}

/**
 * The least height before the frame is taken off, so the content may always grow to 200, even with
 * a tall keyboard on a small screen.
 */
const MIN_HEIGHT = 220;
/**
 * The most of the window's height that the sheet may take when no keyboard is in the way.
 */
const SHARE = 0.85;
const GAP_OVER_SHEET = 12;
/** What the sheet's frame takes. */
const FRAME = 20;

/** Makes a live room. */
export function LiveCreateSheet(props: LiveCreateSheetProps) {
  const { creation, form, facts, metadata, isCurrent } = props;
  const { open, saving, coverPicking, existingRoom } = form;
  const t = useT();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  const { errorAccent } = useBrandTokens();
  // What is left between the top inset and the keyboard. With a height of 800, an inset of 50 and
  // a keyboard of 300, it is 438.
  const room = height - insets.top - keyboard - GAP_OVER_SHEET;
  // In that example 438 is less than 0.85 of 800, which is 680, so the limit is 438 less 20, or
  // 418. With the keyboard closed room is 738, the share of 680 wins, and the limit is 660.
  const maxHeight = Math.max(MIN_HEIGHT, Math.min(SHARE * height, room)) - FRAME;
  // Picking a cover blocks the button as well, but only saving makes it show its loading text.
  const isBusy = saving || coverPicking;
  const eligibility = describeEligibility(form, facts);
  // The form's own error goes first; the one from the eligibility check shows only when the form
  // has none.
  const error = form.error ?? facts.eligibility.error;
  // An existing room changes the button's meaning as well as its text: it then opens that room,
  // and eligibility no longer matters for pressing it.
  const submitKey = existingRoom ? 'social.liveEnterExistingRoom' : 'social.liveCreateAndEnter';
  // While saving, the scrolled fields take no touches, so the form isn't edited under a running
  // request; the header's close button lies outside that area. The shell leaves out the bottom
  // safe area because the footer adds its own: 12 over an open keyboard, otherwise the system
  // inset plus 16.
  return (
    <SheetShell
      isOpen={open}
      onClose={creation.close}
      scrollable={false}
      respectBottomSafeArea={false}
    >
      <View style={[styles.container, { maxHeight }]}>
        <SheetHeader title={t('social.liveCreateTitle')} onClose={creation.close} noBorder />
        <ScrollView
          style={styles.scroll}
          contentContainerStyle={styles.body}
          keyboardShouldPersistTaps="handled"
          pointerEvents={saving ? 'none' : 'auto'}
        >
          <NativeImLiveDetailsFields
            isCurrent={isCurrent}
            name={form.name}
            coverUri={form.cover ?? undefined}
            disabled={saving}
            onNameChange={(name) => creation.edit({ name })}
            onCoverChange={(cover) => creation.edit({ cover })}
            onPickingChange={creation.setPicking}
          />
          <LiveModeField
            value={form.broadcastMode}
            onChange={(broadcastMode) => creation.edit({ broadcastMode })}
          />
          <LiveTypeField creation={creation} form={form} facts={facts} />
          <LiveVisibilityField
            form={form}
            capabilities={facts.eligibility.personal?.capabilities}
            onChange={(visibility) => creation.edit({ visibility })}
          />
          <LiveEligibilityPanel form={form} eligibility={eligibility} />
          <NativeImLiveCategorySelection
            {...metadata}
            value={form.categoryId}
            onChange={(categoryId) => creation.edit({ categoryId })}
            onRetry={() => void metadata.refresh()}
          />
          {existingRoom ? <ExistingRoom room={existingRoom} /> : null}
          {error ? (
            <Text role="alert" style={[styles.hint, { color: errorAccent }]}>
              {error}
            </Text>
          ) : null}
        </ScrollView>
        <View
          style={[
            styles.footer,
            { paddingBottom: keyboard > 0 ? 12 : getSystemBottomInset(insets.bottom) + 16 },
          ]}
        >
          <AppButton
            text={t(submitKey)}
            loading={saving}
            loadingText={t('social.liveCreating')}
            disabled={isBusy || (!existingRoom && !eligibility.canSubmit)}
            onPress={() => (existingRoom ? creation.openExisting() : void creation.submit(facts))}
          />
        </View>
      </View>
    </SheetShell>
  );
}

/*
 * Shows the introduction as a sheet at the bottom of the screen and switches it between the
 * introduction and the risk statement. The ticks live here, above both views, so they survive the
 * switch. Agreeing to the statement ticks the risk row, which enables the opening button; opening
 * passes the dapp and the skip choice to the caller.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { getResolvedBottomInset } from '@/ui/sheet/bottomInsets';
import { getSheetMaxHeight } from '@/ui/sheet/sheetSize';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { FadingView } from '@/ui/toolkit/Appearing';
import { Layer } from '@/ui/toolkit/layers/Layer';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { DiscoverRecommendation } from '../discoverFeed';
import { DappIntroductionIntroView } from './DappIntroductionIntroView';
import { DappIntroductionRiskView } from './DappIntroductionRiskView';

interface DappIntroductionSheetProps {
  /** Null closes the sheet, and with it everything that was ticked. */
  dapp: DiscoverRecommendation | null;
  onClose: () => void;
  /**
   * The sheet does not close itself after this; the caller does so by passing null.
   */
  onOpenDapp: (dapp: DiscoverRecommendation, skipsNextTime: boolean) => void;
}

/** Introduces a dapp. It opens only for those who agreed to the risk statement. */
export function DappIntroductionSheet({ dapp, ...props }: DappIntroductionSheetProps) {
  // The state sits in the inner component, so null unmounts it and the next introduction starts
  // with nothing ticked.
  return dapp ? <OpenSheet dapp={dapp} {...props} /> : null;
}

/**
 * Narrows the dapp to one that is present, so the inner component needs no null checks.
 */
interface OpenSheetProps extends DappIntroductionSheetProps {
  dapp: DiscoverRecommendation;
}

function OpenSheet({ dapp, onClose, onOpenDapp }: OpenSheetProps) {
  const t = useT();
  const { overlayScrim } = useBrandTokens();
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const [showsRisk, setShowsRisk] = useState(false);
  // Set only by agreeing and not taken back while the sheet is open; going back from a second
  // reading leaves it true.
  const [riskAccepted, setRiskAccepted] = useState(false);
  const [skipNextTime, setSkipNextTime] = useState(false);
  // Dismissing the layer or pressing the backdrop goes one step back: from the statement to the
  // introduction, and from there out of the sheet. The cancel button closes at once.
  const leaveView = showsRisk ? () => setShowsRisk(false) : onClose;
  return (
    <Layer name="dialog" onDismiss={leaveView}>
      <FadingView
        style={[StyleSheet.absoluteFill, styles.frame, { paddingTop: Math.max(top, 20) }]}
      >
        <Pressable
          testID="introduction-backdrop"
          accessibilityLabel={t('common.close')}
          onPress={leaveView}
          style={[StyleSheet.absoluteFill, { backgroundColor: overlayScrim }]}
        />
        <View
          role="dialog"
          accessibilityViewIsModal
          className="w-full rounded-t-[24px] bg-brand-page-bg pt-[20px]"
          style={{
            maxHeight: getSheetMaxHeight(height, top),
            paddingBottom: getResolvedBottomInset(bottom),
          }}
        >
          {showsRisk ? (
            <DappIntroductionRiskView
              onBack={() => setShowsRisk(false)}
              onAgree={() => {
                // Both updates are needed: the first ticks the row, the second returns to the
                // introduction where it is seen.
                setRiskAccepted(true);
                setShowsRisk(false);
              }}
            />
          ) : (
            <DappIntroductionIntroView
              dapp={dapp}
              riskAccepted={riskAccepted}
              skipNextTime={skipNextTime}
              onShowRisk={() => setShowsRisk(true)}
              onToggleSkip={() => setSkipNextTime(!skipNextTime)}
              onCancel={onClose}
              onOpen={() => onOpenDapp(dapp, skipNextTime)}
            />
          )}
        </View>
      </FadingView>
    </Layer>
  );
}

/**
 * Pushes the sheet to the bottom of the full-screen frame.
 */
const styles = StyleSheet.create({ frame: { justifyContent: 'flex-end' } });

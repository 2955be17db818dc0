import { useIsFocused } from 'expo-router';
import { type ReactNode, use } from 'react';
import { ModeHeadersContext } from '@/frame/tabs/modeHeaderContexts';
import { WithoutTopInset } from '@/frame/tabs/WithoutTopInset';
import { renderRecoverableScreen } from '@/ui/errors/renderRecoverableScreen';
import { Box } from '@/ui/toolkit/Box';
import { CoverableView } from '@/ui/toolkit/layers/CoverableView';

type SceneProps = Parameters<typeof renderRecoverableScreen>[0] & { route: { name: string } };

/** The messaging area draws its header itself: its deeper pages have none. */
export function renderWalletTabScene(props: SceneProps) {
  return (
    <ChosenTab>
      {props.route.name === 'im' ? renderRecoverableScreen(props) : <WalletTabScene {...props} />}
    </ChosenTab>
  );
}

/** The other tabs stay drawn underneath: neither keys nor screen readers get in. */
function ChosenTab({ children }: { children: ReactNode }) {
  return (
    <CoverableView isCovered={!useIsFocused()} style={{ flex: 1 }}>
      {children}
    </CoverableView>
  );
}

function WalletTabScene(props: SceneProps) {
  const headers = use(ModeHeadersContext);
  return (
    <Box className="flex-1">
      {props.route.name === 'stocks' ? headers.stocks : headers.wallet}
      <Box className="flex-1">
        <WithoutTopInset>{renderRecoverableScreen(props)}</WithoutTopInset>
      </Box>
    </Box>
  );
}

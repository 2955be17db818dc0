/*
 * Lays out each tab's page for the navigator: the messaging area is passed through, and the others
 * get the header of their mode above them. The headers come from `ModeHeadersContext`, which
 * `TabShell` fills.
 */
import { use } from 'react';
import { ModeHeadersContext } from '@/frame/tabs/modeHeaderContexts';
import { WithoutTopInset } from '@/frame/tabs/WithoutTopInset';
import { renderRecoverableScreen } from '@/ui/errors/renderRecoverableScreen';
import { ScreenInFront } from '@/ui/navigation/ScreenInFront';
import { Box } from '@/ui/toolkit/Box';

/**
 * Derived from the wrapped function, so the props passed on fit it even if its signature changes.
 */
type SceneProps = Parameters<typeof renderRecoverableScreen>[0] & { route: { name: string } };

/** The messaging area draws its header itself: its deeper pages have none. */
export function renderWalletTabScene(props: SceneProps) {
  return (
    <ScreenInFront>
      {props.route.name === 'im' ? renderRecoverableScreen(props) : <WalletTabScene {...props} />}
    </ScreenInFront>
  );
}

/**
 * The page is wrapped in `WithoutTopInset` because the header already stands above it.
 */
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

interface BottomLayoutInput {
  /** What the floating tab bar covers. */
  floatingDockInset: number;
  hasScene: boolean;
  isTabEmbeddedWebview: boolean;
  keyboardVisible: boolean;
  systemBottomInset: number;
}

interface BottomLayout {
  /** What the page itself keeps free at its end. */
  h5BottomInset: number;
  /** What the view keeps free below the page. */
  viewportBottomPadding: number;
}

export function resolveDappBrowserBottomLayout(input: BottomLayoutInput): BottomLayout {
  if (input.keyboardVisible) return { h5BottomInset: 0, viewportBottomPadding: 0 };
  if (input.isTabEmbeddedWebview) {
    return { h5BottomInset: input.floatingDockInset, viewportBottomPadding: 0 };
  }
  return {
    h5BottomInset: 0,
    viewportBottomPadding: input.hasScene ? input.floatingDockInset : input.systemBottomInset,
  };
}

export function buildBottomTabInsetScript(inset: number): string {
  const pixels = Math.max(0, Math.round(inset));
  const change = pixels
    ? `setProperty('--zant-native-bottom-inset', '${pixels}px')`
    : "removeProperty('--zant-native-bottom-inset')";
  // A document that has only begun has no root element yet: the script runs again at its end.
  return `(function () {
  var root = document.documentElement;
  if (root) root.style.${change};
})();`;
}

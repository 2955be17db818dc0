interface RouteAwareOtaUpdateModalProps {
  visible: boolean;
  isDownloading: boolean;
  downloadProgress: number;
  isApplying: boolean;
  onApply: () => void;
  onLater: () => void;
}

/** Over-the-air updates are not there yet: there is nothing to offer. */
export function RouteAwareOtaUpdateModal(_props: RouteAwareOtaUpdateModalProps) {
  return null;
}

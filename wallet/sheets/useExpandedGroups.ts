import { useState } from 'react';

/** Each opening of the list starts with all groups expanded; then the user's toggles stand. */
export function useExpandedGroups(walletIds: readonly string[], isActive: boolean) {
  const [expanded, setExpanded] = useState<readonly string[] | null>(null);
  if (!isActive && expanded) setExpanded(null);
  if (isActive && !expanded && walletIds.length > 0) setExpanded(walletIds);

  const shown = expanded ?? walletIds;
  const toggle = (walletId: string) =>
    setExpanded(
      shown.includes(walletId) ? shown.filter((id) => id !== walletId) : [...shown, walletId],
    );
  return { isExpanded: (walletId: string) => shown.includes(walletId), toggle };
}

import { useEffect, useState } from 'react';
import { useListRound } from '../kit/useListRound';
import { useAccountSecurityController } from '../useAccountSecurityController';

/** The record of a list whose details the user looks at. */
export function useOpenEvent() {
  const { detail, loadEvent } = useAccountSecurityController();
  const round = useListRound();
  const [openId, setOpenId] = useState<number | null>(null);
  useEffect(() => {
    if (round !== null && openId !== null) void loadEvent(openId);
  }, [round, openId, loadEvent]);
  return {
    isOpen: openId !== null,
    /** Null until it is loaded. */
    event: detail?.id === openId ? detail : null,
    open: setOpenId,
    close: () => setOpenId(null),
  };
}

/** How often a lost connection was seen before people are told: short reconnects never are. */
export interface DisconnectNotice {
  readonly confirmations: number;
  readonly visible: boolean;
}

export const DISCONNECT_NOTICE_CONFIRMATIONS = 3;

const HIDDEN: DisconnectNotice = { confirmations: 0, visible: false };

export const hiddenDisconnectNotice = (): DisconnectNotice => HIDDEN;

export function noteDisconnectCheck(
  notice: DisconnectNotice,
  isStillDisconnected: boolean,
): DisconnectNotice {
  if (!isStillDisconnected) return HIDDEN;
  const confirmations = notice.confirmations + 1;
  return { confirmations, visible: confirmations >= DISCONNECT_NOTICE_CONFIRMATIONS };
}

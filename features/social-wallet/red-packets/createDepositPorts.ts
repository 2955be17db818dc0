/*
 * Adapts the red packet core to the ports that the deposit flow expects, adding the caller's own
 * ports unchanged. View and surroundings are read at each call, not once at creation, so later
 * changes count.
 */
import type { DepositPorts } from '../deposit/depositPorts';
import { type RedPacketCore, type RedPacketOperation, scopeChanged } from './redPacketCore';

/** What deposits need beyond the controller that shows them. */
export type OwnDepositPorts = Pick<DepositPorts, 'authorization' | 'beforeSend' | 'enqueueTask'>;

export function createDepositPorts(
  core: RedPacketCore,
  own: OwnDepositPorts,
  loadWallet: (operation: RedPacketOperation) => Promise<void>,
): DepositPorts {
  const { view, show, surroundings, begin } = core;
  return {
    ...own,
    run: (operation) => core.run(operation),
    setBusy: (busy) => {
      if (core.isRunning()) show({ busy });
    },
    captureScope: () => {
      // The operation begins at capture, and the returned check throws once that operation is no
      // longer current.
      const { isCurrent } = begin();
      return () => {
        if (!isCurrent()) throw scopeChanged();
      };
    },
    openService: (requireCurrent) =>
      requireCurrent
        ? core.ports.openApi({ userId: surroundings().userId, requireCurrent })
        : begin().openApi(),
    readWallet: () => view().wallet,
    reloadWallet: () => loadWallet(begin()),
    readAsset: () => view().asset,
    requireAction: (permission) => surroundings().requireAction(permission),
  };
}

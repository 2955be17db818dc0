/*
 * Renders the hook with one order, opens that order's preview, then renders it with another order.
 * The preview must be null right after the rerender, without a further call, which shows that the
 * hook itself drops what belongs to the earlier order.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { UCardController } from '../controller/ucardController';
import { initialUCardState } from '../controller/ucardState';
import { parseOrder } from '../records/order';
import { makeOrder } from '../testing/cardService';
import { useDesignSheets } from './useDesignSheets';

test("an order's preview closes when the page shows another one", () => {
  const showing = (requestId: string) =>
    ({
      ...initialUCardState,
      order: parseOrder(makeOrder(requestId)),
    }) as unknown as UCardController;
  const { result, rerender } = renderHook(useDesignSheets, {
    initialProps: showing('request-1'),
  });
  act(() => result.current.openOrderPreview(makeOrder('request-1').orderNo));
  expect(result.current.preview).not.toBeNull();
  rerender(showing('request-2'));
  expect(result.current.preview).toBeNull();
});

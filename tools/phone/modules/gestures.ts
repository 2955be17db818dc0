import type { Service } from '../NativeSide';

const ignore = () => undefined;

/** Gestures need a real screen: their handlers are taken and never called. */
export const gestures: Service = ({ realm }) => ({
  turbo: {
    RNGestureHandlerModule: {
      install: () => {
        realm.define({ isViewFlatteningDisabled: () => true });
        return true;
      },
      createGestureHandler: ignore,
      attachGestureHandler: ignore,
      updateGestureHandler: ignore,
      dropGestureHandler: ignore,
      flushOperations: ignore,
      handleSetJSResponder: ignore,
      handleClearJSResponder: ignore,
    },
  },
});

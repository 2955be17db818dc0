import type { Service } from '../NativeSide';
import type { View } from '../View';

/** Animations are drawn by the phone alone: here they are started and never seen. */
export const reanimated: Service = ({ specs, realm }) => {
  const draw = specs.animations.map((name) => [name, () => undefined]);
  return {
    turbo: {
      ReanimatedModule: {
        installTurboModule: () => {
          realm.define({
            _REANIMATED_IS_REDUCED_MOTION: false,
            __getTagFromShadowNodeWrapper: (view: View) => view.tag,
            __reanimatedModuleProxy: {
              ...Object.fromEntries(draw),
              getStaticFeatureFlag: () => false,
            },
          });
          return true;
        },
      },
    },
  };
};

import type { Service } from '../NativeSide';

/** The phone's collection of pictures, in which the app may save its own, and those that it has shown. */
export const pictures: Service = ({ device: { permissions } }) => {
  const permission = {
    getPermissionsAsync: () => permissions.read('pictures'),
    requestPermissionsAsync: () => permissions.request('pictures'),
  };
  return {
    expo: {
      ExpoMediaLibrary: permission,
      ExpoMediaLibraryNext: permission,
      ExpoImage: { clearDiskCache: () => true },
    },
  };
};

/** In the browser, drags need nothing around them. */
export { View as GestureRoot } from 'react-native';

/** What drags can be followed in. */
export { GestureHandlerRootView as GestureRoot } from 'react-native-gesture-handler';

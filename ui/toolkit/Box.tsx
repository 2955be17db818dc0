/** The plain container. */
export { View as Box } from 'react-native';

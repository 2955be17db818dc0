import { Text, View } from 'react-native';

export default function IndexRoute() {
  return (
    <View>
      <Text>Empty app</Text>
    </View>
  );
}

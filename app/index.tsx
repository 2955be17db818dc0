import { Text, View } from 'react-native';

export default function IndexRoute() {
  return (
    <View className="flex-1 items-center justify-center bg-white">
      <Text className="text-lg text-black">Zanthorel</Text>
    </View>
  );
}

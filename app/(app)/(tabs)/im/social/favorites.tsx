export { NativeImSocialFavoritesScreen as default } from '@/features/chat-kit/NativeImSocialFavoritesScreen';

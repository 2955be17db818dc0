export { NativeImIdentityWalletsScreen as default } from '@/features/messages/NativeImIdentityWalletsScreen';

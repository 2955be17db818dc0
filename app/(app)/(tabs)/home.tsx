export { AssetHomeScreen as default } from '@/features/asset-home/AssetHomeScreen';

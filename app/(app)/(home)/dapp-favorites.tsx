export { DappFavoriteScreen as default } from '@/features/dapp-browser/DappFavoriteScreen';

export { NotFoundScreen as default } from '@/shell/stack/NotFoundScreen';

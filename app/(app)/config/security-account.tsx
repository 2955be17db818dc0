export { ScreenNotThereYet as default } from '@/ui/placeholder/ScreenNotThereYet';

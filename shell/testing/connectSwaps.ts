import { connectSwapsToGuard } from '../startup/connectSwapsToGuard';

// As the app does when it starts.
connectSwapsToGuard();

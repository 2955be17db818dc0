import { Component, type ReactNode } from 'react';

interface LayerErrorCatcherProps {
  onError: (error: unknown) => void;
  children: ReactNode;
}

/** Keeps a failure of one open layer from taking the host, and with it the whole app, down. */
export class LayerErrorCatcher extends Component<LayerErrorCatcherProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown): void {
    this.props.onError(error);
  }

  override render(): ReactNode {
    return this.state.hasFailed ? null : this.props.children;
  }
}

/*
 * Catches an error thrown while its children draw, reports it and shows a notice with the ways on.
 * A failure arrives in two steps: the static hook sets hasFailed, so the broken children are no
 * longer drawn, then componentDidCatch reports the error and stores the failure that the notice
 * needs. Retry or a new resetKey puts both fields back, which draws the children anew.
 */
import { Component, type ReactNode } from 'react';
import { RecoveryNotice } from './RecoveryNotice';
import { notifyRecoverableError, runRecoverableAction } from './recoverableActions';
import type { RecoverableErrorCode, RecoverableFailure } from './recoverableError';

type Action = () => unknown;

interface FeatureErrorBoundaryProps {
  code: RecoverableErrorCode;
  /** A new value forgets the failure: the key of a route, the address of a picture. */
  resetKey?: unknown;
  inline?: boolean;
  onBack?: Action;
  onHome?: Action;
  onDismiss?: Action;
  children: ReactNode;
}

interface FeatureErrorBoundaryState {
  hasFailed: boolean;
  failure: RecoverableFailure | null;
  resetKey: unknown;
}

/**
 * Leaves resetKey out, so that a retry, which sets just these two fields, keeps the key already
 * stored.
 */
const CLEAN = { hasFailed: false, failure: null };

/** Puts a recovery notice in place of a part of the screen that fails while drawing. */
export class FeatureErrorBoundary extends Component<
  FeatureErrorBoundaryProps,
  FeatureErrorBoundaryState
> {
  override state: FeatureErrorBoundaryState = { ...CLEAN, resetKey: this.props.resetKey };

  static getDerivedStateFromError(): Partial<FeatureErrorBoundaryState> {
    return { hasFailed: true };
  }

  static getDerivedStateFromProps(
    { resetKey }: FeatureErrorBoundaryProps,
    state: FeatureErrorBoundaryState,
  ): Partial<FeatureErrorBoundaryState> | null {
    // React calls this before each render, state changes included. The failure lasts while the key
    // stays the same by ===, so an object built anew on each render would wipe it.
    return resetKey === state.resetKey ? null : { ...CLEAN, resetKey };
  }

  override componentDidCatch(error: unknown): void {
    this.setState({ failure: notifyRecoverableError(error, this.props.code) });
  }

  /**
   * An absent action stays undefined, which makes the notice leave out its button; a given one
   * runs so that its own failure is reported, not thrown.
   */
  private guarded(action: Action | undefined) {
    return action && (() => void runRecoverableAction(this.props.code, action));
  }

  override render(): ReactNode {
    const { hasFailed, failure } = this.state;
    const { children, inline, onBack, onHome, onDismiss } = this.props;
    if (!hasFailed) return children;
    // Between the two steps there is no failure to show yet.
    if (!failure) return null;
    return (
      <RecoveryNotice
        failure={failure}
        inline={inline}
        onRetry={() => this.setState(CLEAN)}
        onBack={this.guarded(onBack)}
        onHome={this.guarded(onHome)}
        onDismiss={this.guarded(onDismiss)}
      />
    );
  }
}

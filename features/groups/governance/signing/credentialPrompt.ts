/*
 * Holds one open question for a credential and the state of the dialog that asks it. The question
 * stays open over several submits until its attempt resolves, its attempt fails, or it is ended
 * from outside. The waiter in the closure marks which question is open; late results are compared
 * with it and dropped if it has changed.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';

export interface CredentialPromptState {
  readonly isOpen: boolean;
  readonly kind: 'pin' | 'password';
  readonly isAttempting: boolean;
  readonly isPasswordWrong: boolean;
}

/** Tries a credential: resolves, leaves the dialog open for another one, or fails with what ends the dialog. */
type Attempt<T> = (credential: string, resolve: (result: T) => void) => Promise<void>;

export interface CredentialPrompt {
  readonly state: StoreApi<CredentialPromptState>;
  readonly ask: <T>(kind: CredentialPromptState['kind'], attempt: Attempt<T>) => Promise<T>;
  readonly submit: (credential: string) => Promise<void>;
  /** By the user, who can't while a credential is being tried. */
  readonly close: () => void;
  readonly end: (reason: Error) => void;
}

interface Waiter {
  readonly attempt: (credential: string) => Promise<void>;
  readonly reject: (error: unknown) => void;
}

/**
 * Has no kind, and setState merges, so a closing dialog keeps the kind it was showing.
 */
const CLOSED = { isOpen: false, isAttempting: false, isPasswordWrong: false } as const;

/** The dialog that asks for a wallet's PIN or password, one question at a time. */
export function createCredentialPrompt(): CredentialPrompt {
  const state = createStore<CredentialPromptState>(() => ({ ...CLOSED, kind: 'password' }));
  let waiter: Waiter | null = null;

  // Clears the waiter first, so an attempt still under way finds itself outdated. With no question
  // open it just resets the state.
  function end(reason: unknown): void {
    const ended = waiter;
    waiter = null;
    state.setState(CLOSED);
    ended?.reject(reason);
  }

  return {
    state,
    ask: (kind, attempt) =>
      new Promise((resolve, reject) => {
        const mine: Waiter = {
          reject,
          attempt: (credential) =>
            attempt(credential, (result) => {
              if (waiter !== mine) return;
              waiter = null;
              state.setState(CLOSED);
              resolve(result);
            }),
        };
        // The previous question must be over by now, since this takes its place without settling
        // its promise.
        waiter = mine;
        state.setState({ ...CLOSED, kind, isOpen: true });
      }),
    submit: async (credential) => {
      const current = waiter;
      if (!current || !credential || state.getState().isAttempting) return;
      state.setState({ isAttempting: true, isPasswordWrong: false });
      try {
        await current.attempt(credential);
      } catch (error) {
        // If the question was ended during the attempt, its promise is already rejected and the
        // error is dropped.
        if (waiter === current) end(error);
      }
      // Still the same waiter means the attempt neither resolved nor failed, so the dialog takes
      // another try.
      if (waiter === current) state.setState({ isAttempting: false });
    },
    close: () => {
      if (!state.getState().isAttempting) end(new Error('NATIVE_IM_AUTH_CANCELLED'));
    },
    end,
  };
}

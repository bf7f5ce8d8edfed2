// Who is signed in. core/auth changes it; everything that depends on the person watches it.
import { atom } from 'jotai';

export interface SessionUser {
  readonly userId: string;
  readonly firstName: string;
  readonly mobile: string;
  readonly lastName: string | null;
  readonly hasPassword: boolean;
}

export type SessionState =
  | { readonly kind: 'loading' }
  | { readonly kind: 'signedIn'; readonly user: SessionUser }
  | { readonly kind: 'signedOut' };

const SessionLoading: SessionState = { kind: 'loading' };
export const SignedOut: SessionState = { kind: 'signedOut' };
export const SignedIn = (user: SessionUser): SessionState => ({ kind: 'signedIn', user });

/** The present session; start-up gives the first value, core/auth the later ones. */
export const sessionControllerProvider = atom<SessionState>(SessionLoading);
export const signedInUserProvider = atom((get) => {
  const session = get(sessionControllerProvider);
  return session.kind === 'signedIn' ? session.user : undefined;
});

// One sign-in, from the typed number to the session: which step comes next, what runs, what went wrong.
import { atom } from 'jotai';
import {
  authApi,
  biometricLogin,
  LeftToOwner,
  looksUnnamed,
  othersChanges,
  registrationProvider,
  signIn,
  storeSession,
} from '#core/auth/index.ts';
import type { AuthOtpScope, AuthStep } from '#core/model/enums.ts';
import { type ApiError, type ApiResult, type AuthSession, apiErrorOf } from '#core/network/index.ts';
import { isOnline } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { noteAskedOnTheWayIn } from '#core/ui/messages/prompt-queue.ts';

export interface AuthFlowState {
  readonly step: AuthStep;
  /** In the form that begins with "09". */
  readonly mobile: string;
  /** Which kind of code was sent. */
  readonly scope: AuthOtpScope;
  /** How long to wait before another code may be asked for. */
  readonly resendSeconds: number;
  readonly busy: boolean;
  readonly error: ApiError | undefined;
  /** One more at each failure, also when the same one comes again. */
  readonly errorCount: number;
  readonly justRegistered: boolean;
  /** The account holds nothing yet, as far as is known. */
  readonly startsEmpty: boolean;
  readonly success: boolean;
  readonly welcomeName: string | undefined;
}

const defaultResendSeconds = 120;
const welcomeMs = 750;

export const authControllerProvider = atom<AuthFlowState>({
  step: 'mobile',
  mobile: '',
  scope: 'login',
  resendSeconds: 0,
  busy: false,
  error: undefined,
  errorCount: 0,
  justRegistered: false,
  startsEmpty: true,
  success: false,
  welcomeName: undefined,
});

const flow = () => appStore().get(authControllerProvider);
const change = (part: Partial<AuthFlowState>) =>
  appStore().set(authControllerProvider, (state) => ({ ...state, ...part }));
const begin = (part: Partial<AuthFlowState> = {}) => change({ ...part, busy: true, error: undefined });
const fail = (error: ApiError) => change({ error, errorCount: flow().errorCount + 1, busy: false });

export async function submitMobile(mobile: string) {
  begin({ mobile });
  const check = await authApi.checkMobile(mobile);
  if (!check.ok) return fail(check.error);
  const { exists, hasPassword, expiresIn } = check.value;
  if (!exists) askForCode('register', expiresIn ?? defaultResendSeconds);
  else if (hasPassword) change({ step: 'password', busy: false });
  else await requestLoginCode();
}

export async function useCodeInstead() {
  begin();
  await requestLoginCode();
}

async function requestLoginCode() {
  const sent = await authApi.requestLoginCode(flow().mobile);
  if (sent.ok) askForCode('login', sent.value.expiresIn || defaultResendSeconds);
  else fail(sent.error);
}

const askForCode = (scope: AuthOtpScope, resendSeconds: number) =>
  change({ step: 'otp', scope, resendSeconds, busy: false });

/** True when another code is on its way. */
export async function resendCode(): Promise<boolean> {
  const sent = await askAgain(flow());
  if (!sent.ok && flow().step === 'otp') fail(sent.error);
  return sent.ok;
}

async function askAgain({ scope, mobile }: AuthFlowState): Promise<ApiResult<unknown>> {
  if (scope === 'login') return authApi.requestLoginCode(mobile);
  // A new number has no login code; asking about it once more sends another registration code.
  const check = await authApi.checkMobile(mobile);
  if (!check.ok || !check.value.exists) return check;
  // An earlier code made the account, only the answer was lost: the next one signs in.
  change({ scope: 'login' });
  return authApi.requestLoginCode(mobile);
}

/** The same code may arrive twice, from two listeners on the phone; only the first is verified. */
export async function verifyCode(code: string) {
  const { busy, scope, mobile, success } = flow();
  if (busy || success) return;
  begin();
  const isNew = scope === 'register';
  await enter(await (isNew ? authApi.verifyRegisterCode(mobile, code) : authApi.verifyLoginCode(mobile, code)), isNew);
}

export async function signInWithPassword(password: string) {
  begin();
  await enter(await authApi.signInWithPassword(flow().mobile, password), false);
}

export const forgetError = () => change({ error: undefined });

export const backToMobile = () => change({ step: 'mobile', error: undefined });

/** Once, after a sign-in on a phone that could do it by fingerprint. */
async function offerQuickSignIn(session: AuthSession) {
  if (!(await biometricLogin.shouldOfferEnrollment())) return;
  const { askForQuickSignIn } = await import('./quick-sign-in-sheet.tsx');
  noteAskedOnTheWayIn();
  if (!(await askForQuickSignIn())) return biometricLogin.dismissEnrollPrompt();
  // Signing in does not depend on it: the offer comes again next time.
  await biometricLogin.enroll(session).catch((error) => console.warn('no quick sign-in:', error));
}

async function enter(verified: ApiResult<AuthSession>, justRegistered: boolean) {
  if (!verified.ok) return fail(verified.error);
  const session = verified.value;
  change({ justRegistered, startsEmpty: !session.hasData });
  try {
    if (!session.manbaAshnaei && isOnline()) return await handOffToRegistrationSteps(session);
    await storeSession(session);
    if (session.manbaAshnaei) await offerQuickSignIn(session);
    await welcome(session.firstName);
    await signIn(session);
  } catch (error) {
    if (error instanceof LeftToOwner) return change({ step: 'mobile', mobile: '', busy: false });
    console.error('auth: post-login step failed:', error);
    change({ success: false });
    fail(apiErrorOf(error));
  }
}

othersChanges.mayGo = async (count) => {
  const { askWhetherChangesMayGo } = await import('./others-changes.ts');
  return askWhetherChangesMayGo(count);
};

/** Greets the person while their account is being prepared. */
async function welcome(firstName: string) {
  change({ success: true, busy: false, welcomeName: looksUnnamed(firstName) ? undefined : firstName.trim() });
  await new Promise((resolve) => setTimeout(resolve, welcomeMs));
}

/** Signs in, but the page goes on with what is still to be asked. */
function handOffToRegistrationSteps(session: AuthSession) {
  const needsName = flow().justRegistered || looksUnnamed(session.firstName);
  const step = needsName ? 'name' : 'welcome';
  return signIn(session, { needsName, needsPassword: !session.hasPassword, needsSource: true, step });
}

/** After the last question, and after a restart in the middle of them. */
export async function finishRegistration() {
  await welcome(appStore().get(signedInUserProvider)?.firstName ?? '');
  appStore().set(registrationProvider, null);
}

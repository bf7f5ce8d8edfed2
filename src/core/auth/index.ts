// The front door to who is signed in: the session, the person's profile and what they may do.

export { isValidIranianMobile, looksUnnamed, normalizeIranianPhone } from '#core/model/mobile-number.ts';
export { authApi, type BiometricCredential } from './auth-api.ts';
export { biometricLogin } from './biometric-login.ts';
export { registrationProvider } from './onboarding-resume.ts';
export { followOtherTabs } from './other-tabs.ts';
export type { PermissionSet } from './permissions.ts';
export {
  permissionSetProvider,
  permissionsOnceLoaded,
  profileProvider,
  reloadProfileProvider,
  retryProfileProvider,
} from './profile.ts';
export {
  finishLogOut,
  LeftToOwner,
  loadInitialSession,
  othersChanges,
  signIn,
  signOut,
  storeSession,
  updateUser,
  wasSessionEndedProvider,
} from './session.ts';

// Before the phone asks whether it may hand something to the app, the app explains itself, and remembers the answer.
import type { DevicePermissionDecision } from '#core/model/enums.ts';
import { appStore } from '#core/state/app-store.ts';
import { oneOf, prefAtom } from '#core/state/preferences.ts';
import { PermissionExplainerSheet, type PermissionExplanation } from './permission-explainer-sheet.tsx';
import { showAppSheet } from './sheets.ts';

export type DevicePermission = 'sms' | 'smsOtp' | 'notifications';

const decisions = oneOf<DevicePermissionDecision>(['accepted', 'declined']);
/** What the person answered to each explanation. */
export const devicePermissionDecisions = {
  sms: prefAtom('devicePerm.sms', decisions, 'unknown'),
  smsOtp: prefAtom('devicePerm.smsOtp', decisions, 'unknown'),
  notifications: prefAtom('devicePerm.notifications', decisions, 'unknown'),
};

export interface PermissionRequest {
  readonly permission: DevicePermission;
  readonly explanation: PermissionExplanation;
  readonly isGranted: () => boolean;
  /** False where nobody asked for it: then who answered before is left alone. */
  readonly again?: boolean;
}

/** Whether the app may go on to let the phone ask. Who said yes before is not asked again here. */
export async function askDevicePermission(request: PermissionRequest): Promise<boolean> {
  const { permission, explanation, isGranted, again = true } = request;
  const decisionProvider = devicePermissionDecisions[permission];
  const decision = appStore().get(decisionProvider);
  if (isGranted()) return true;
  if (decision !== 'unknown' && !again) return false;
  if (decision === 'accepted') return true;
  const accepted = await showAppSheet<boolean>((close) => (
    <PermissionExplainerSheet declinedBefore={decision === 'declined'} explanation={explanation} onAnswer={close} />
  ));
  appStore().set(decisionProvider, accepted ? 'accepted' : 'declined');
  return accepted === true;
}

/** For whoever wants to read it again; asks nothing. */
export const showPermissionReasons = (explanation: PermissionExplanation) =>
  showAppSheet<void>(() => <PermissionExplainerSheet declinedBefore={false} explanation={explanation} />);
